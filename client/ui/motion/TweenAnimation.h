#pragma once

#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/Tweens.h"

namespace Tallow {

// How far a time is through its duration, from 0 to 1. What takes no time is at its end.
inline float ShareOf(float time, float duration) {
    return duration > 0 ? std::clamp(time / duration, 0.0f, 1.0f) : 1;
}

// An animation that is one tween, which pauses and ends with it.
class TweenAnimation : public ProgrammaticAnimation {
  public:
    void OnDestroyed() override { _tween.Kill(); }

  protected:
    void OnPause() override { _tween.Pause(); }
    void OnResume() override { _tween.Play(); }
    void StopAndComplete() {
        Stop();
        FireOnCompleteCallback();
    }

    Engine::Tween _tween;
};

}  // namespace Tallow
