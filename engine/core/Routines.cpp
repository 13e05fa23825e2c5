/*
 * Keeps the started routines in one list and resumes them when their wait is over. Start runs a
 * routine at once up to its first wait. Each wait arrives through Suspend::await_suspend in Wait,
 * which notes the innermost coroutine and when it is due. Run then picks the due ones, once after
 * the frame hooks and once at the end of the frame. Ended routines stay in the list, marked by
 * _hasEnded, until the next Run erases them.
 */
#include "engine/core/Routines.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace Engine {

namespace {

std::vector<std::shared_ptr<RunningRoutine>> routines;  // in the order of their numbers
uint64_t lastNumber = 0;
int64_t lastEndedFrame = 0;  // the last frame that has reached RunEndOfFrame

// A tolerance for rounding errors: fifty frames of 1/50 s add up to slightly less than a second.
constexpr double kSlack = 1e-4;

}  // namespace

RunningRoutine::RunningRoutine(Component& owner, Routine routine, uint64_t number)
    : _number(number), _owner(owner), _routine(std::move(routine)), _waiting(_routine._handle) {
    _waiting.promise().running = this;
}

RoutineHandle RunningRoutine::Start(Component& owner, Routine routine) {
    std::shared_ptr<RunningRoutine> running(new RunningRoutine(owner, std::move(routine), ++lastNumber));
    routines.push_back(running);
    running->GoOn();
    return RoutineHandle(running->_number);
}

std::shared_ptr<RunningRoutine> RunningRoutine::Find(RoutineHandle handle) {
    // The binary search needs ascending numbers. Start ensures them by appending before GoOn,
    // which may start further routines.
    auto found = std::ranges::lower_bound(routines, handle._number, {},
                                          [](const auto& routine) { return routine->_number; });
    bool isRunning = found != routines.end() && (*found)->_number == handle._number && !(*found)->_hasEnded;
    return isRunning ? *found : nullptr;
}

void RunningRoutine::StopAllOf(const Component& owner) {
    // Uses an index because Stop can run destructors of the coroutine's variables, and a routine
    // started there would invalidate iterators.
    for (size_t i = 0; i < routines.size(); ++i)
        if (&routines[i]->_owner == &owner) routines[i]->Stop();
}

void RunningRoutine::RunAfterFrame() { Run(false); }

void RunningRoutine::RunEndOfFrame() {
    // Must precede Run: a routine that awaits EndOfFrame again during this pass then waits for the
    // next frame.
    lastEndedFrame = Time::Frame();
    Run(true);
}

void RunningRoutine::Run(bool isEndOfFrame) {
    std::erase_if(routines, [](const auto& routine) { return routine->_hasEnded; });
    // The count is fixed first, so routines started during this pass aren't visited in it. The
    // shared_ptr is copied because such a start can reallocate the list.
    for (size_t i = 0, count = routines.size(); i < count; ++i) {
        std::shared_ptr<RunningRoutine> routine = routines[i];
        if (!routine->_hasEnded && routine->_waitsForEndOfFrame == isEndOfFrame && routine->IsDue())
            routine->GoOn();
    }
}

void RunningRoutine::Wait(RoutineWait wait, Routine::Handle waiting) {
    _waiting = waiting;
    _waitsForEndOfFrame = wait.what == RoutineWait::For::EndOfFrame;
    // In frame 7, with lastEndedFrame 6, EndOfFrame is due in frame 7. Once RunEndOfFrame has set
    // 7, it is due in frame 8.
    bool canBeThisFrame = _waitsForEndOfFrame && lastEndedFrame < Time::Frame();
    _dueFrame = Time::Frame() + (canBeThisFrame ? 0 : 1);
    _dueTime = Time::Now() + wait.seconds - kSlack;
}

bool RunningRoutine::IsDue() const { return Time::Frame() >= _dueFrame && Time::Now() >= _dueTime; }

void RunningRoutine::GoOn() {
    _isExecuting = true;
    _waiting.resume();
    _isExecuting = false;
    if (_hasEnded) {  // Stop was called while the routine ran
        End();
    } else if (_routine._handle.done()) {
        // Copied before End, which destroys the promise that holds it.
        std::exception_ptr failure = _routine._handle.promise().failure;
        End();
        try {
            if (failure) std::rethrow_exception(failure);
        } catch (...) {
            Log::CurrentException("Routine of " + _owner.Type().name + " on " + _owner.Object().Path());
        }
    }
}

// A coroutine must not be destroyed while it executes. In that case only the flag is set, and GoOn
// calls End once the coroutine has suspended or finished.
void RunningRoutine::Stop() {
    if (!_hasEnded && !_isExecuting) End();
    _hasEnded = true;
}

void RunningRoutine::End() {
    _hasEnded = true;
    // Empties _routine before the coroutine is destroyed, because the destructors of the coroutine's
    // variables may call this object.
    Routine ended = std::move(_routine);
}

// ---- What Routine.h declares

void Routine::promise_type::Suspend::await_suspend(Handle suspended) noexcept {
    suspended.promise().running->Wait(wait, suspended);
}

bool RoutineHandle::IsRunning() const { return RunningRoutine::Find(*this) != nullptr; }

void RoutineHandle::Stop() {
    if (auto routine = RunningRoutine::Find(*this)) routine->Stop();
}

}  // namespace Engine
