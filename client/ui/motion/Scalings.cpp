// Animations that scale an object.

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/motion/TweenAnimation.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The moment at which ScalePop plays its sound. SoundAt compares each moment of a run with the
// chosen one, so a run that isn't interfered with plays the sound once.
enum class AudioEventTriggerTime { OnStart, OnFlip, OnFinish };

// Scales its object from a first scale to a peak, and from there to a last scale.
class ScalePop final : public ProgrammaticAnimation {
    INJECTABLE(ProgrammaticAnimation, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_startScaleTarget", &T::_startScaleTarget)("_scaleToTarget", &T::_scaleToTarget);
        f("_endScaleTarget", &T::_endScaleTarget)("_scaleUpTime", &T::_scaleUpTime)("_scaleDownTime",
                                                                                    &T::_scaleDownTime);
        f("_audioEvent", &T::_audioEvent)("_audioEventTriggerTime", &T::_audioEventTriggerTime);
        f("PlaySound", &T::PlaySound)("FlipAnimation", &T::FlipAnimation)("FinishAnimation",
                                                                          &T::FinishAnimation);
    }

    void PlaySound() {
        if (_gameSoundManager) _gameSoundManager->PlayOptionalTallowAudioEvent(_audioEvent.IdOrDefault());
    }

    // Begins to scale from _scaleToTarget to _endScaleTarget.
    void FlipAnimation() {
        // The second phase is timed from 0, so it gets its full length: time by which the last
        // frame overran _scaleUpTime is dropped. If this is called early, the next update
        // continues from _scaleToTarget, not from the scale reached so far.
        _timer = 0;
        _scalingForward = false;
        SoundAt(AudioEventTriggerTime::OnFlip);
    }

    // Sets no scale and reports no completion. OnSkip sets the last scale before it calls this,
    // and UpdateAnimation reports completion after it.
    void FinishAnimation() {
        SoundAt(AudioEventTriggerTime::OnFinish);
        Stop();
    }

  private:
    void OnPlay() override {
        SetScale(_startScaleTarget);
        SoundAt(AudioEventTriggerTime::OnStart);
        // Resets what the last run left behind; otherwise a replay would begin in the second
        // phase.
        _timer = 0;
        _scalingForward = true;
    }

    void UpdateAnimation(float deltaTime) override {
        _timer += deltaTime;
        if (_scalingForward) {
            // From 1 to 1.2 in 0.5 s, the scale is 1.1 after 0.25 s. ShareOf stops at 1, so a long
            // frame can't go past the peak, and a _scaleUpTime of 0 goes straight to it.
            SetScale(std::lerp(_startScaleTarget, _scaleToTarget, ShareOf(_timer, _scaleUpTime)));
            if (_timer >= _scaleUpTime) FlipAnimation();
        } else if (_timer < _scaleDownTime) {
            SetScale(std::lerp(_scaleToTarget, _endScaleTarget, ShareOf(_timer, _scaleDownTime)));
        } else {
            // Uses the same ending as a skip: last scale, sound, Stop. The callback follows, so if
            // it plays this animation again, this Stop can't end the new run.
            OnSkip();
            FireOnCompleteCallback();
        }
    }

    void OnSkip() override {
        SetScale(_endScaleTarget);
        FinishAnimation();
    }

    void SetScale(float scale) { Object().SetLocalScale({scale, scale, scale}); }
    void SoundAt(AudioEventTriggerTime moment) {
        if (moment == _audioEventTriggerTime) PlaySound();
    }

    GameSoundManager* _gameSoundManager = nullptr;
    float _startScaleTarget = 1, _scaleToTarget = 1, _endScaleTarget = 1;
    float _scaleUpTime = 0.5f, _scaleDownTime = 0.5f;
    TallowAudioEvent _audioEvent;
    AudioEventTriggerTime _audioEventTriggerTime = AudioEventTriggerTime::OnStart;
    bool _scalingForward = true;
    float _timer = 0;
};
AUTHORED(ScalePop);

// Scales its object from one scale to another. The ease can't overshoot either scale.
class AnimScaleTo final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_startScaleTarget", &T::_startScaleTarget)("_endScaleTarget", &T::_endScaleTarget);
        f("_animTime", &T::_animTime)("_easeType", &T::_easeType);
    }

  private:
    void OnPlay() override { ShowShare(0); }
    void UpdateAnimation(float) override {
        // ShareOf limits the time, and the outer clamp limits the result of the ease, since some
        // eases go below 0 or above 1. From 0 to 1 in 0.5 s, a linear ease gives 0.5 after 0.25 s.
        ShowShare(std::clamp(Engine::Eased(_easeType, ShareOf(ElapsedTime(), _animTime)), 0.0f, 1.0f));
        // Checked after the scale is set, so that the last frame is drawn with the full share
        // before the animation stops.
        if (ElapsedTime() < _animTime) return;
        Stop();
        FireOnCompleteCallback();
    }
    void OnSkip() override {
        ShowShare(1);
        Stop();
    }
    void ShowShare(float share) {
        const float scale = std::lerp(_startScaleTarget, _endScaleTarget, share);
        Object().SetLocalScale({scale, scale, scale});
    }

    float _startScaleTarget = 0, _endScaleTarget = 1, _animTime = 0.5f;
    Engine::Ease _easeType = Engine::Ease::Linear;
};
AUTHORED(AnimScaleTo);

// Makes its object grow and shrink repeatedly. It reports its end as soon as it has begun, so that a chain of
// animations doesn't wait for it.
class PingPongScale final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_changeXAxis", &T::_changeXAxis)("_changeYAxis", &T::_changeYAxis)("_changeZAxis",
                                                                              &T::_changeZAxis);
        f("_minValue", &T::_minValue)("_maxValue", &T::_maxValue)("_cycleTime", &T::_cycleTime);
        f("_minToMaxEase", &T::_minToMaxEase)("_maxToMinEase", &T::_maxToMinEase);
        f("_isEndless", &T::_isEndless)("_totalCycles", &T::_totalCycles)("_playOnEnable", &T::_playOnEnable);
    }

    void OnEnabled() override {
        if (_playOnEnable) Play();
    }

  private:
    void OnPlay() override {
        // Shows the minimum at once instead of waiting for the tween's first update.
        Apply(_minValue);
        auto half = [this](Engine::Vector3 from, Engine::Vector3 to) {
            // Each half takes half of _cycleTime, so a cycle of 2 s grows for 1 s and shrinks for
            // 1 s.
            return Engine::Tweens::FromTo(*this, from, to, _cycleTime / 2,
                                          [this](Engine::Vector3 scale) { Apply(scale); });
        };
        // One loop goes from the minimum to the maximum and back, so a limited number of cycles
        // ends at the minimum. A _totalCycles of 0 or less still gives one cycle.
        _scaleTween = Engine::Sequence(*this)
                          .Append(half(_minValue, _maxValue).SetEase(_minToMaxEase))
                          .Append(half(_maxValue, _minValue).SetEase(_maxToMinEase))
                          .SetLoops(_isEndless ? Engine::Tween::kForever : std::max(_totalCycles, 1));
        FireOnCompleteCallback();
    }
    // The completion was already reported in OnPlay while the tween goes on, so stopping has to
    // end the tween itself.
    void OnStop() override { _scaleTween.Kill(); }

    void Apply(Engine::Vector3 scale) {
        // An axis that isn't chosen keeps the scale it has at this moment, so other code can
        // change it while the tween runs. With no axis chosen, the object keeps its scale.
        const Engine::Vector3 own = Object().LocalScale();
        Object().SetLocalScale(
            {_changeXAxis ? scale.x : own.x, _changeYAxis ? scale.y : own.y, _changeZAxis ? scale.z : own.z});
    }

    bool _changeXAxis = false, _changeYAxis = false, _changeZAxis = false;
    Engine::Vector3 _minValue, _maxValue;
    float _cycleTime = 0;
    Engine::Ease _minToMaxEase = Engine::Ease::Unset, _maxToMinEase = Engine::Ease::Unset;
    bool _isEndless = false, _playOnEnable = false;
    int _totalCycles = 0;
    Engine::Tween _scaleTween;
};
AUTHORED(PingPongScale);

}  // namespace Tallow
