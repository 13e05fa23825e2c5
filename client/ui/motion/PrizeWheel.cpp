/*
 * Turns a wheel to the slot whose index the data gives, and matches blur, pointer and sound to its
 * speed. A changed index reaches PlayAnimation, which converts it to an angle for SpinTo; there,
 * one tween makes the whole turns and the final part turn. The tween's end comes back through
 * AnimationComplete, which plays the end sound and starts the delayed action. Speed reports come
 * back through SpeedChanged as a share from 0 to 1. OnCreated makes both subscriptions, so a spin
 * started before it goes unnoticed by the binder.
 */
#include "client/content/audio/GameSoundManager.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/motion/Oscillators.h"
#include "client/ui/motion/TweenAnimation.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Spins a prize wheel: SpinTo turns the object many times, and stops it at an angle. SpinTo alone doesn't
// raise SpeedChanged: if you need this event, call Play first.
class SpinnerWheelAnimation final : public TweenAnimation {
  public:
    Listeners<> AnimationComplete;
    Listeners<float> SpeedChanged;  // passes the speed as a fraction of the top speed

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TweenAnimation::Fields(f);
        f("_totalTime", &T::_totalTime)("_maxRotationsPerSecond", &T::_maxRotationsPerSecond);
        f("_ease", &T::_ease)("_rotateClockwise", &T::_rotateClockwise);
    }

    void SpinTo(float endAngle) {
        // Both start at 0 again, so that the first speed report measures this spin and not the one
        // before.
        _previousTweenValue = _sinceReport = 0;
        // Cutting the turns to a whole number leaves the stop angle to the second term alone. With
        // 3 s, 5 turns per second and endAngle 90, a clockwise spin gets 15 * 360 + 270 = 5670 and
        // turns by -5670, which is the same position as 90. The other direction gets 5490, which
        // is 90 too.
        _totalRotation = std::trunc(_totalTime * _maxRotationsPerSecond) * 360 +
                         (_rotateClockwise ? 360 - endAngle : endAngle);
        _tween.Kill();
        _tween = Engine::Tweens::Turn(Object(), {0, 0, _rotateClockwise ? -_totalRotation : _totalRotation},
                                      _totalTime)
                     .SetEase(_ease)
                     .OnComplete([this] { AnimationComplete(); });
    }

  private:
    static constexpr float TweenUpdateInterval = 0.1f;

    void UpdateAnimation(float deltaTime) override {
        _sinceReport += deltaTime;
        if (!_tween.IsPlaying() || _sinceReport <= TweenUpdateInterval) return;
        // Compares the degrees turned since the last report with those possible at top speed. If
        // the progress goes from 0.20 to 0.22 in 0.11 s, with 5670 degrees in total, that is 113.4
        // of 198, or about 0.57. ShareOf returns 0 if the ease runs backwards.
        const float way = _tween.EasedProgress() - std::exchange(_previousTweenValue, _tween.EasedProgress());
        SpeedChanged(
            ShareOf(way * _totalRotation, std::exchange(_sinceReport, 0) * _maxRotationsPerSecond * 360));
    }

    float _totalTime = 0;
    int _maxRotationsPerSecond = 5;
    Engine::Ease _ease = Engine::Ease::Unset;
    bool _rotateClockwise = true;
    float _totalRotation = 0, _previousTweenValue = 0, _sinceReport = 0;
};
AUTHORED(SpinnerWheelAnimation);

// Spins a wheel whenever the number in its model changes. The number is the index of the slot at which the
// wheel stops. When it has stopped, waits for `_delay` seconds and sends an action.
class SpinWheelBinder final : public UIBinderBase<IntModel> {
    INJECTABLE(SmartBinderBase, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_spinnerWheelAnimation", &T::_spinnerWheelAnimation)("_spinSlots", &T::_spinSlots);
        f("_blurObject", &T::_blurObject)("_pointerWobble", &T::_pointerWobble)("_maxReelSpeed",
                                                                                &T::_maxReelSpeed);
        f("_startSpinAudioEvent", &T::_startSpinAudioEvent)("_endSpinAudioEvent", &T::_endSpinAudioEvent);
        f("_delayBetweenSpinAnimationAndCompleteAction", &T::_delay);
        f("_animationCompletedAction", &T::_animationCompletedAction)("PlayAnimation", &T::PlayAnimation);
    }

    void PlayAnimation(int index) {
        if (index < 0 || !_spinnerWheelAnimation) return;
        ShowSpeed(0);
        // The lower limit of 2 prevents a division by zero. With 8 slots, a slot takes 45 degrees,
        // so index 3 stops at 135.
        _spinnerWheelAnimation->SpinTo(float(360 / std::max(_spinSlots, 2)) * index);
        _gameSoundManager->PlayOptionalTallowAudioEvent(_startSpinAudioEvent.IdOrDefault());
    }

    void OnCreated() override {
        // Comes before the check, so that the blur and the pointer start at 0 even without a
        // wheel.
        ShowSpeed(0);
        if (!_spinnerWheelAnimation) return;
        Subscribe<&SpinWheelBinder::OnWheelStopped>(_spinnerWheelAnimation->AnimationComplete, this);
        Subscribe<&SpinWheelBinder::UpdateWithCurrentSpeed>(_spinnerWheelAnimation->SpeedChanged, this);
    }

  private:
    void PropertyChanged(std::string_view) override { PlayAnimation(DataContext()->AsInt()); }

    void OnWheelStopped() {
        StartRoutine(TriggerActionLater());
        _gameSoundManager->PlayOptionalTallowAudioEvent(_endSpinAudioEvent.IdOrDefault());
    }

    Engine::Routine TriggerActionLater() {
        co_await Engine::Seconds(_delay);
        SendAction(_animationCompletedAction);
    }

    void UpdateWithCurrentSpeed(float share) {
        ShowSpeed(share);
        // The share is already limited, so the parameter stays between 0 and _maxReelSpeed: 0.575
        // of 100 gives 57.
        _gameSoundManager->SetRtpc(AudioRTPCList::UI_MOVIETHEATER_REEL_SPEED,
                                   std::trunc(_maxReelSpeed * share), &Object());
    }

    void ShowSpeed(float share) {
        if (_blurObject) _blurObject->Alpha = share;
        if (_pointerWobble) _pointerWobble->FrequencyScalar = share;
    }

    GameSoundManager* _gameSoundManager = nullptr;
    Engine::Ref<SpinnerWheelAnimation> _spinnerWheelAnimation;
    Engine::Ref<Engine::CanvasGroup> _blurObject;
    Engine::Ref<RotationOscillator> _pointerWobble;
    int _spinSlots = 2, _maxReelSpeed = 100;
    TallowAudioEvent _startSpinAudioEvent, _endSpinAudioEvent;
    float _delay = 0;
    std::string _animationCompletedAction;
};
AUTHORED(SpinWheelBinder);

}  // namespace Tallow
