#pragma once

#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/Tweens.h"

namespace Tallow {

// Returns how much of the duration has passed, from 0 to 1. If the duration is 0, it returns 1.
inline float ShareOf(float time, float duration) {
    return duration > 0 ? std::clamp(time / duration, 0.0f, 1.0f) : 1;
}

// An animation that consists of one tween.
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
