#include "engine/anim/RunningTween.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Log.h"

namespace Engine {
namespace {

// A tolerance for rounding errors: fifty frames of 1/50 s add up to slightly less than a second.
constexpr double kTimeTolerance = 1e-5;

// Calls a callback of a tween. Takes the callback by value, because a callback may replace itself while it
// runs.
void CallOut(std::function<void()> callback) {
    try {
        if (callback) callback();
    } catch (...) {
        Log::CurrentException("A tween's callback");
    }
}

}  // namespace

float RunningTween::Duration() const { return delay + seconds * std::max(loops, 1); }

void RunningTween::GoTo(double newTime, bool withCallbacks) {
    if (!IsAlive() || isAtEnd) return;
    time = newTime;
    double moving = time - delay + kTimeTolerance;
    if (moving < 0) return;

    auto isBrokenOff = [this, thisRun = run] { return run != thisRun || !IsAlive() || isAtEnd; };
    if (!hasStarted) {
        hasStarted = true;
        if (begin) std::exchange(begin, nullptr)();
        if (withCallbacks) CallOut(onStart);
        if (isBrokenOff()) return;
    }

    bool isEndless = loops == Tween::kForever && seconds > 0;
    int lastLoop = isEndless ? INT32_MAX - 1 : std::max(loops, 1) - 1;
    double loopsPassed = seconds > 0 ? moving / seconds : lastLoop + 1.0;
    int loopNow = static_cast<int>(std::min<double>(loopsPassed, lastLoop));
    while (loopsDone < loopNow && !members.empty()) {
        Show(1, withCallbacks);
        if (isBrokenOff()) return;
        RewindMembers();
        ++loopsDone;
    }
    loopsDone = loopNow;

    bool ends = loopsPassed >= lastLoop + 1.0;
    float share = ends ? 1 : std::clamp<float>((time - delay) / seconds - loopNow, 0, 1);
    Show(loop == Loop::Yoyo && members.empty() && loopNow % 2 ? 1 - share : share, withCallbacks);
    if (withCallbacks && !isBrokenOff()) CallOut(onUpdate);
    if (!ends || isBrokenOff()) return;

    isAtEnd = true;
    int endedRun = run;
    if (withCallbacks) CallOut(onComplete);
    if (run == endedRun && !isKept && !isMember) Kill();
}

void RunningTween::Show(float share, bool withCallbacks) {
    progress = Eased(ease, share, overshoot, period);
    if (apply) return apply(progress);

    // When a sequence ends, all its members end, even if rounding has put the end of a member a little later.
    double now = share >= 1 ? INFINITY : std::clamp(progress, 0.0f, 1.0f) * seconds;
    int thisRun = run;
    for (size_t i = 0; i < members.size() && run == thisRun && IsAlive(); ++i) {
        Member member = members[i];
        if (member.at > now + kTimeTolerance) break;
        member.tween->GoTo(std::max(now - member.at, 0.0), withCallbacks);
    }
}

void RunningTween::Rewind() {
    ++run;
    if (hasStarted && IsAlive()) {
        if (apply) apply(0);
        RewindMembers();
    }
    time = progress = loopsDone = 0;
    hasStarted = isAtEnd = false;
}

// Rewinds the last member first: if two members change the same value, that value must end up where the
// earlier member starts.
void RunningTween::RewindMembers() {
    for (size_t i = members.size(); i-- > 0;)
        members[i].tween->Rewind();
}

void RunningTween::Kill() {
    isKilled = true;
    for (const Member& member : members)
        member.tween->Kill();
}

}  // namespace Engine
