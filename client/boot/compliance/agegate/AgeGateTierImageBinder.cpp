/*
 * Plays a short scale animation when the age tier's image changes and swaps the sprite partway
 * through it. Refresh builds a new sequence, either from authored frames or as a single punch, and
 * the sprite is loaded by a callback within that sequence. OnCreated first brings the authored
 * values into a usable range, on which the timing of the punch relies.
 */
#include <algorithm>

#include "client/ui/animation/SequenceSteps.h"
#include "client/ui/binders/SpriteBinder.h"
#include "engine/anim/Tweens.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

enum class UseScaleTween : int32_t { DoPunchScale, DoScale };
ENUM_NAMES(UseScaleTween, DoPunchScale, DoScale)

// Shows the sprite for the age that is selected in the age gate. When the sprite changes, scales the object
// up and down: with a punch tween, or through the scales in `_sequenceFrames`.
class AgeGateTierImageBinder final : public SpriteBinder<SimpleImageModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SpriteBinder::Fields(f);
        f("_scaleTo", &T::_scaleTo)("_tweenDuration", &T::_tweenDuration)("_swapAtDuration",
                                                                          &T::_swapAtDuration);
        f("_vibrato", &T::_vibrato)("_elasticity", &T::_elasticity);
        f("_sequenceFrames", &T::_sequenceFrames)("_easeType", &T::_easeType)("_useScaleTween",
                                                                              &T::_useScaleTween);
    }

    void OnCreated() override {
        SpriteBinder::OnCreated();
        // Has to come before the next line, which uses the duration as its upper limit. A duration
        // of 0 with a swap at 0.5 becomes a duration of 0.1 with a swap at 0.1.
        if (_tweenDuration <= 0) _tweenDuration = 0.1f;
        _swapAtDuration = std::clamp(_swapAtDuration, 0.0f, _tweenDuration);
        _vibrato = std::clamp(_vibrato, 0, 10);
        _elasticity = std::clamp(_elasticity, 0, 1);
    }

    void OnReleaseToPool() override {
        SpriteBinder::OnReleaseToPool();
        // The callbacks in the sequence hold a pointer to this binder, so they must not run once
        // the object is back in the pool.
        _jiggleSequence.Kill();
    }

  private:
    void Refresh() override {
        // Drops an animation that is still running, so that quick changes of age don't leave two
        // sequences scaling the same object.
        _jiggleSequence.Kill();
        _jiggleSequence = Engine::Sequence(Object());
        if (_useScaleTween == UseScaleTween::DoScale)
            AddFrames();
        else
            AddPunch();
    }

    void AddFrames() {
        for (const TierSequenceFrame& frame : _sequenceFrames) {
            _jiggleSequence.Append(Engine::Tweens::Scale(Object(), frame.ScaleTo, frame.Duration));
            // The swap comes after the frame has reached its scale. If no frame has the flag, this
            // path loads no sprite.
            if (frame.ShouldSwapImage) _jiggleSequence.AppendCallback([this] { Swap(); });
        }
        _jiggleSequence.SetEase(_easeType);
    }

    // The swap is inserted at a fixed time, so it happens during the punch and not after it. The
    // scale is set back to 1 at the end.
    void AddPunch() {
        _jiggleSequence
            .Append(Engine::Tweens::PunchScale(Object(), _scaleTo, _tweenDuration, _vibrato,
                                               static_cast<float>(_elasticity)))
            .InsertCallback(_swapAtDuration, [this] { Swap(); })
            .OnComplete([this] { Object().SetLocalScale({1, 1, 1}); });
    }

    // Loads the new sprite. The old sprite stays visible until the new one has loaded.
    void Swap() {
        // The swap runs later than Refresh, and the data context may be gone by then.
        if (!DataContext()) return;
        Load(kSprite, {DataContext()->GetAtlasName(), DataContext()->GetImageName()});
        if (Image() && Image()->Sprite()) SetImageActive(true);
    }

    bool IsBlank() const override { return DataContext()->Value().empty(); }

    Engine::Vector3 _scaleTo;
    float _tweenDuration = 0, _swapAtDuration = 0;
    int32_t _vibrato = 0, _elasticity = 0;
    std::vector<TierSequenceFrame> _sequenceFrames;
    Engine::Ease _easeType = Engine::Ease::InOutElastic;
    UseScaleTween _useScaleTween = UseScaleTween::DoPunchScale;
    Engine::Sequence _jiggleSequence;
};
AUTHORED(AgeGateTierImageBinder);

}  // namespace Tallow
