#include "client/combat/hud/providers/HudModels.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/ui/animation/AnimationBinders.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Shows the banners of waves one at a time, each until its animation has ended.
class CombatWaveMessageQueueBinder final : public UIBinderBase<CombatWaveMessageQueueModel> {
    INJECTABLE(SmartBinderBase, _soundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_animation", &T::_animation);
    }

    void OnCreated() override {
        Subscribe<&CombatWaveMessageQueueBinder::ShowNext>(_animation->OnAnimationComplete, this);
    }

  private:
    void PropertyChanged(std::string_view) override {
        if (!_isShowingMessage) ShowNext();
    }

    void ShowNext() {
        _isShowingMessage = IsBound() && DataContext()->HasMessages();
        if (_isShowingMessage) _soundManager->PlayOptionalTallowAudioEvent(DataContext()->Next().AudioId);
    }

    GameSoundManager* _soundManager = nullptr;
    Engine::Ref<ProgrammaticAnimationBinder> _animation;
    bool _isShowingMessage = false;
};
AUTHORED(CombatWaveMessageQueueBinder);

// Shows a banner for each event that a unit announces, for as long as the banner's clip plays.
class CombatEventBinder final : public UIBinderBase<CombatEventModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_combatEventAnimation", &T::_combatEventAnimation);
    }

    void OnCreated() override { ShowBanner(false); }
    void OnDisabled() override { ShowBanner(false); }
    void OnFrame(float) override {
        if (_hasCombatEvent && !_combatEventAnimation->IsPlaying()) ShowBanner(false);
    }

  private:
    void PropertyChanged(std::string_view) override {
        ShowBanner(true);
        if (_combatEventAnimation)
            _combatEventAnimation->PlayFromStart();  // the clip may still be playing for the previous event
    }

    void ShowBanner(bool isShown) {
        _hasCombatEvent = isShown;
        if (IsBound()) DataContext()->SetIsVisible(isShown);
        if (_combatEventAnimation) _combatEventAnimation->Object().SetActive(isShown);
    }

    Engine::Ref<Engine::ClipPlayer> _combatEventAnimation;
    bool _hasCombatEvent = false;
};
AUTHORED(CombatEventBinder);

// Stops the time of the banners while the model is true, so that they are still there after a pause.
class BannerPauseBinder final : public UIBinderBase<BoolModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_waveAnimation", &T::_waveAnimation)("_eventAnimation", &T::_eventAnimation);
    }

  private:
    void Refresh() override {
        const float speed = DataContext()->AsBool() ? 0 : 1;
        _waveAnimation->SetAnimationSpeed(speed);
        _eventAnimation->Speed = speed;
    }

    Engine::Ref<ProgrammaticAnimation> _waveAnimation;
    Engine::Ref<Engine::ClipPlayer> _eventAnimation;
};
AUTHORED(BannerPauseBinder);

}  // namespace Tallow
