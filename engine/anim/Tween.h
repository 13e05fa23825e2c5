#pragma once

#include <functional>
#include <memory>

#include "engine/anim/Ease.h"
#include "engine/core/Ref.h"

namespace Engine {

struct RunningTween;

enum class Loop { Restart, Yoyo };

// A handle to something that changes over game time, such as a position. Tweens.h creates the usual tweens. A
// tween runs even if nobody keeps the handle, and while its owner is inactive. When the tween was killed or
// its owner was destroyed, all calls on the handle do nothing. A tween is also killed when it ends, unless
// KeepForReplay was called. Callbacks may do anything, also kill or restart their tween.
//
//     _fade = Tweens::Fade(*_group, 0, 0.15f).SetEase(Ease::Linear).OnComplete([this] { Hidden(); });
class Tween {
  public:
    static constexpr int kForever = -1;

    Tween() = default;
    // `begin` runs once, when the tween first begins to move; `apply` gets the eased progress. A tween
    // without an owner must be killed before anything that its functions refer to is destroyed.
    Tween(Ref<LiveObject> owner, float seconds, std::function<void(float)> apply,
          std::function<void()> begin = nullptr);

    Tween SetEase(Ease ease, float overshoot = kDefaultOvershoot, float period = 0) const;
    Tween SetDelay(float seconds) const;
    // `count` is how often the tween runs in all. A sequence ignores Yoyo and always restarts.
    Tween SetLoops(int count, Loop loop = Loop::Restart) const;
    // Keeps the tween until it is killed, so that Restart works even after its end.
    Tween KeepForReplay() const;

    // OnStart, OnUpdate and OnComplete each replace the callback that was set before. The callback of OnStart
    // is called when the delay is over and the tween begins to move, also when the tween is played again.
    Tween OnStart(std::function<void()> callback) const;
    Tween OnUpdate(std::function<void()> callback) const;
    Tween OnComplete(std::function<void()> callback) const;

    Tween Pause() const;
    Tween Play() const;
    // Plays the tween again, including the delay, from the start values of its first run.
    void Restart() const;
    // Jumps to the end values at once. An endless tween jumps to the end of its current loop.
    void Complete(bool withCallbacks = true) const;
    void Kill() const;

    bool IsAlive() const;
    bool IsPlaying() const;  // true if the tween is alive, and neither paused nor at its end
    float EasedProgress() const;

    static int AliveCount();

  protected:
    std::shared_ptr<RunningTween> Running() const;

  private:
    friend class Sequence;

    std::weak_ptr<RunningTween> _running;
};

// Tweens and callbacks on one time line. A tween that is added belongs to the sequence: add only new tweens,
// and don't pause or restart them on their own. SetEase on a sequence speeds up and slows down all its
// members together; without SetEase, their time runs evenly.
class Sequence : public Tween {
  public:
    Sequence() = default;
    explicit Sequence(Ref<LiveObject> owner);

    Sequence Append(const Tween& tween) const;
    Sequence Join(const Tween& tween) const;  // begins together with the tween that was appended last
    Sequence Insert(float at, const Tween& tween) const;
    Sequence AppendInterval(float seconds) const;
    Sequence AppendCallback(std::function<void()> callback) const;
    Sequence InsertCallback(float at, std::function<void()> callback) const;
};

}  // namespace Engine
