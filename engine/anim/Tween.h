#pragma once

#include <functional>
#include <memory>

#include "engine/anim/Ease.h"
#include "engine/core/Ref.h"

namespace Engine {

struct RunningTween;

enum class Loop { Restart, Yoyo };

// Names something that changes over game time; Tweens.h makes the usual ones. It runs from the next tween
// step on, whether or not anybody keeps this handle, and also while its owner is inactive. It is gone when it
// has ended, was killed, or its owner was destroyed: then all calls do nothing. Callbacks may do anything.
//
//     _fade = Tweens::Fade(*_group, 0, 0.15f).SetEase(Ease::Linear).OnComplete([this] { Hidden(); });
class Tween {
  public:
    static constexpr int kForever = -1;

    Tween() = default;
    // `begin` runs once, when it first begins to move; `apply` gets the eased share of the way. One without
    // an owner must be killed by whoever its functions refer to.
    Tween(Ref<LiveObject> owner, float seconds, std::function<void(float)> apply,
          std::function<void()> begin = nullptr);

    Tween SetEase(Ease ease, float overshoot = kDefaultOvershoot, float period = 0) const;
    Tween SetDelay(float seconds) const;
    // How often it runs in all. A sequence always restarts.
    Tween SetLoops(int count, Loop loop = Loop::Restart) const;
    // It stays after its end, for Restart, until it is killed.
    Tween KeepForReplay() const;

    // Each replaces the one before.
    Tween OnStart(std::function<void()> callback) const;  // after the delay, in each run
    Tween OnUpdate(std::function<void()> callback) const;
    Tween OnComplete(std::function<void()> callback) const;

    Tween Pause() const;
    Tween Play() const;
    // Back to the start values that it had, and through the delay again.
    void Restart() const;
    // To the end values at once. An endless one ends after the loop that it is in.
    void Complete(bool withCallbacks = true) const;
    void Kill() const;

    bool IsAlive() const;
    bool IsPlaying() const;  // alive, and neither paused nor at its end
    float EasedProgress() const;

    static int AliveCount();

  protected:
    std::shared_ptr<RunningTween> Running() const;

  private:
    friend class Sequence;

    std::weak_ptr<RunningTween> _running;
};

// Tweens and calls on one time line. What it is given belongs to it: that must be new, and is no longer
// paused or restarted by itself. An ease of the sequence bends the time of all; without one time runs evenly.
class Sequence : public Tween {
  public:
    Sequence() = default;
    explicit Sequence(Ref<LiveObject> owner);

    Sequence Append(const Tween& tween) const;
    Sequence Join(const Tween& tween) const;  // at the same time as what was appended last
    Sequence Insert(float at, const Tween& tween) const;
    Sequence AppendInterval(float seconds) const;
    Sequence AppendCallback(std::function<void()> callback) const;
    Sequence InsertCallback(float at, std::function<void()> callback) const;
};

}  // namespace Engine
