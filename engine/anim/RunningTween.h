#pragma once

#include <vector>

#include "engine/anim/Tween.h"

namespace Engine {

// What a Tween or a Sequence names. Time only goes forwards here; to play again it is rewound.
struct RunningTween {
    struct Member {
        float at;
        std::shared_ptr<RunningTween> tween;
    };

    Ref<LiveObject> owner;
    bool hasOwner = false;

    float delay = 0, seconds = 0;  // the second is of one loop
    int loops = 1;
    Loop loop = Loop::Restart;
    Ease ease = Ease::Unset;
    float overshoot = kDefaultOvershoot, period = 0;
    bool isKept = false;

    std::function<void(float)> apply;
    std::function<void()> begin, onStart, onUpdate, onComplete;
    std::vector<Member> members;  // of a sequence, by their time
    float lastAppendedAt = 0;

    double time = 0;  // since the run began, with the delay
    int loopsDone = 0;
    float progress = 0;
    bool hasStarted = false, isAtEnd = false, isPaused = false, isKilled = false, isMember = false;
    // Changes whenever a run is broken off: who called out sees by it that there is nothing left to do.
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
