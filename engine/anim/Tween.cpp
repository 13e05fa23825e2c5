#include "engine/anim/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/anim/RunningTween.h"
#include "engine/core/Frame.h"
#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace Engine {
namespace {

// Never freed, because the functions of tweens may hold objects that need other statics when they
// are destroyed.
auto& allTweens = *new std::vector<std::shared_ptr<RunningTween>>;

void Advance(RunningTween& tween, double time, bool withCallbacks) {
    Lifecycle::Scope scope;
    try {
        tween.GoTo(time, withCallbacks);
    } catch (...) {
        // Otherwise the tween would throw again in every frame.
        tween.Kill();
        Log::CurrentException("A tween");
    }
}

// Advances the tweens, but not those that callbacks create meanwhile: they begin in the next frame.
void StepTweens() {
    for (size_t i = 0, count = allTweens.size(); i < count; ++i) {
        RunningTween& tween = *allTweens[i];
        if (!tween.isPaused && !tween.isMember) Advance(tween, tween.time + Time::Delta(), true);
    }
    // Frees the finished tweens only at the end of this function, when allTweens is in order again. Their
    // callbacks may hold objects whose destructors create new tweens.
    std::vector<std::shared_ptr<RunningTween>> gone;
    for (auto& tween : allTweens)
        if (tween->isMember || !tween->IsAlive()) gone.push_back(std::move(tween));
    std::erase(allTweens, nullptr);
}

[[maybe_unused]] const bool areTweensStepped = (SetFrameStep(FrameStep::Tweens, StepTweens), true);

}  // namespace

Tween::Tween(Ref<LiveObject> owner, float seconds, std::function<void(float)> apply,
             std::function<void()> begin) {
    auto tween = std::make_shared<RunningTween>();
    tween->owner = owner;
    tween->hasOwner = owner.WasSet();
    tween->seconds = seconds > 0 ? seconds : 0;
    tween->apply = std::move(apply);
    tween->begin = std::move(begin);
    _running = allTweens.emplace_back(std::move(tween));
}

std::shared_ptr<RunningTween> Tween::Running() const {
    auto tween = _running.lock();
    return tween && tween->IsAlive() ? tween : nullptr;
}

Tween Tween::SetEase(Ease ease, float overshoot, float period) const {
    if (auto tween = Running()) {
        tween->ease = ease;
        tween->overshoot = overshoot;
        tween->period = period;
    }
    return *this;
}

Tween Tween::SetDelay(float seconds) const {
    if (auto tween = Running()) tween->delay = seconds > 0 ? seconds : 0;
    return *this;
}

Tween Tween::SetLoops(int count, Loop loop) const {
    if (auto tween = Running()) {
        tween->loops = count < 0 ? kForever : count;
        tween->loop = loop;
    }
    return *this;
}

Tween Tween::KeepForReplay() const {
    if (auto tween = Running()) tween->isKept = true;
    return *this;
}

Tween Tween::OnStart(std::function<void()> callback) const {
    if (auto tween = Running()) tween->onStart = std::move(callback);
    return *this;
}

Tween Tween::OnUpdate(std::function<void()> callback) const {
    if (auto tween = Running()) tween->onUpdate = std::move(callback);
    return *this;
}

Tween Tween::OnComplete(std::function<void()> callback) const {
    if (auto tween = Running()) tween->onComplete = std::move(callback);
    return *this;
}

Tween Tween::Pause() const {
    if (auto tween = Running()) tween->isPaused = true;
    return *this;
}

Tween Tween::Play() const {
    if (auto tween = Running()) tween->isPaused = false;
    return *this;
}

void Tween::Restart() const {
    auto tween = Running();
    if (!tween || tween->isMember) return;
    Lifecycle::Scope scope;
    tween->isPaused = false;
    tween->Rewind();
}

void Tween::Complete(bool withCallbacks) const {
    auto tween = Running();
    if (!tween || tween->isAtEnd) return;
    // Complete sets the time to infinity while it runs. If the time is infinite here, a callback of this
    // tween has called Complete again, which does nothing.
    if (std::isinf(tween->time)) return;
    int loops = tween->loops;
    if (loops == kForever) tween->loops = tween->loopsDone + 1;
    Advance(*tween, INFINITY, withCallbacks);
    tween->loops = loops;
}

void Tween::Kill() const {
    if (auto tween = Running()) tween->Kill();
}

bool Tween::IsAlive() const { return Running() != nullptr; }

bool Tween::IsPlaying() const {
    auto tween = Running();
    return tween && !tween->isPaused && !tween->isAtEnd;
}

float Tween::EasedProgress() const {
    auto tween = Running();
    return tween ? tween->progress : 0;
}

int Tween::AliveCount() {
    return std::ranges::count_if(allTweens, [](auto& tween) { return !tween->isMember && tween->IsAlive(); });
}

// ---- Sequence

Sequence::Sequence(Ref<LiveObject> owner) : Tween(owner, 0, nullptr) { SetEase(Ease::Linear); }

Sequence Sequence::Insert(float at, const Tween& tween) const {
    auto sequence = Running(), member = tween.Running();
    if (!member) return *this;
    if (!sequence) return member->Kill(), *this;

    at = std::max(at, 0.0f);
    member->isMember = true;
    member->loops = std::max(member->loops, 1);
    sequence->seconds = std::max(sequence->seconds, at + member->Duration());
    auto place = std::ranges::upper_bound(sequence->members, at, {}, &RunningTween::Member::at);
    sequence->members.insert(place, {at, std::move(member)});
    return *this;
}

Sequence Sequence::Append(const Tween& tween) const {
    if (auto sequence = Running()) sequence->lastAppendedAt = sequence->seconds;
    return Join(tween);
}

Sequence Sequence::Join(const Tween& tween) const {
    auto sequence = Running();
    return Insert(sequence ? sequence->lastAppendedAt : 0, tween);
}

Sequence Sequence::AppendInterval(float seconds) const { return Append(Tween(nullptr, seconds, nullptr)); }

Sequence Sequence::AppendCallback(std::function<void()> callback) const {
    return Append(Tween(nullptr, 0, nullptr).OnComplete(std::move(callback)));
}

Sequence Sequence::InsertCallback(float at, std::function<void()> callback) const {
    return Insert(at, Tween(nullptr, 0, nullptr).OnComplete(std::move(callback)));
}

}  // namespace Engine
