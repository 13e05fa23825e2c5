#include "client/combat/presentation/Names.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Animates the arrival of a boost on a screen: its panel fades in, and its icon pops. If _fireDoober is true,
// _doober then flies to _dooberTarget.
class BoostSpawnAnimation final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_canvasGroup", &T::_canvasGroup)("_fadeInTime", &T::_fadeInTime)("_fadeOutTime", &T::_fadeOutTime);
        f("_backgroundVfxContainer", &T::_backgroundVfxContainer)("_backgroundVfxPinger",
                                                                  &T::_backgroundVfxPinger);
        f("_boostIcon", &T::_boostIcon)("_boostIconScalePopAnimation", &T::_boostIconScalePopAnimation);
        f("_pingTime", &T::_pingTime)("_fireDoober", &T::_fireDoober)("_doober", &T::_doober);
        f("_dooberStart", &T::_dooberStart)("_dooberTarget", &T::_dooberTarget);
        f("_dooberTargetPinger", &T::_dooberTargetPinger)("_playOnEnable", &T::_playOnEnable);
    }

    void OnEnabled() override {
        if (_playOnEnable) Play();
    }

  private:
    void OnPlay() override {
        constexpr float kPopTime = 0.25f;
        _boostIcon->SetLocalScale({});
        _backgroundVfxContainer->SetLocalScale({});
        if (_fireDoober) {
            _doober->SetLocalPosition(_dooberStart->LocalPosition());
            _doober->SetLocalScale({});
        }
        _sequence = Engine::Sequence(this);
        _sequence
            .Insert(0, Engine::Tweens::Fade(*_canvasGroup, 1, _fadeInTime).SetEase(Engine::Ease::InOutSine))
            .InsertCallback(kPopTime, [this] { _backgroundVfxPinger->Play(); })
            .InsertCallback(kPopTime, [this] { _boostIconScalePopAnimation->Play(); })
            .InsertCallback(kPopTime + _pingTime, [this] { StartRoutine(Leave()); });
    }

    Engine::Routine Leave() {
        co_await Engine::Seconds(_pingTime);
        if (_fireDoober)
            FireDoober();
        else
            FadeOut();
    }

    void FireDoober() {
        using namespace Engine::Tweens;
        constexpr float kSwell = 0.75f, kFlight = 0.5f;
        Engine::Sequence(this)
            .Insert(0, Scale(*_doober, Vector3{1.5f, 1.5f, 1}, kSwell))
            .InsertCallback(kSwell, [this] { FadeOut(); })
            .Insert(kSwell, Scale(*_doober, 0.0f, kFlight).SetEase(Engine::Ease::InCirc))
            .Insert(
                kSwell,
                LocalMove(*_doober, _dooberTarget->LocalPosition(), kFlight).SetEase(Engine::Ease::InQuart))
            .InsertCallback(kSwell + kFlight, [this] { _dooberTargetPinger->Play(); });
    }

    void FadeOut() { Engine::Tweens::Fade(*_canvasGroup, 0, _fadeOutTime); }
    void OnStop() override { _sequence.Complete(false); }
    void OnSkip() override { Stop(); }
    void OnPause() override { _sequence.Pause(); }
    void OnResume() override { _sequence.Play(); }

    Ref<Engine::CanvasGroup> _canvasGroup;
    float _fadeInTime = 0, _fadeOutTime = 0, _pingTime = 0;
    Ref<SceneObject> _backgroundVfxContainer, _boostIcon, _doober, _dooberStart, _dooberTarget;
    Ref<ProgrammaticAnimation> _backgroundVfxPinger, _boostIconScalePopAnimation, _dooberTargetPinger;
    bool _fireDoober = false, _playOnEnable = false;
    Engine::Sequence _sequence;
};
AUTHORED(BoostSpawnAnimation);

}  // namespace Tallow
