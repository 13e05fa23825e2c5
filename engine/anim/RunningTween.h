#pragma once

#include <vector>

#include "engine/anim/Tween.h"

namespace Engine {

// The tween behind a Tween or Sequence handle. Its time only goes forwards; Rewind lets it play again.
struct RunningTween {
    struct Member {
        float at;
        std::shared_ptr<RunningTween> tween;
    };

    Ref<LiveObject> owner;
    bool hasOwner = false;

    float delay = 0, seconds = 0;  // `seconds` is the duration of one loop
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::Unset;
    float overshoot = kDefaultOvershoot, period = 0;
    bool isKept = false;

    std::function<void(float)> apply;
    std::function<void()> begin, onStart, onUpdate, onComplete;
    // Only in a sequence: the tweens that were added to it, in the order in which they begin.
    std::vector<Member> members;
    float lastAppendedAt = 0;

    double time = 0;  // seconds since the run began, including the delay
    int loopsDone = 0;
    float progress = 0;
    bool hasStarted = false, isAtEnd = false, isPaused = false, isKilled = false, isMember = false;
    // Counts the calls of Rewind. GoTo and Show compare it after each callback, to notice that the callback
    // has rewound the tween.
    int run = 0;

    bool IsAlive() const { return !isKilled && (!hasOwner || owner); }
    float Duration() const;

    void GoTo(double newTime, bool withCallbacks);
    void Rewind();
    void Kill();

  private:
    void Show(float share, bool withCallbacks);
    void RewindMembers();
};

}  // namespace Engine
