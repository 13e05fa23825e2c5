#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <utility>

namespace Engine {

class RunningRoutine;

// What a function returns that runs over several frames:
//
//     Routine Blink() {
//         SetVisible(false);
//         co_await Seconds(0.5f);
//         SetVisible(true);
//         co_await FadeOut();  // another routine, to its end
//     }
//
// It does nothing until a component starts it (Component::StartRoutine) or another routine awaits it.
class [[nodiscard]] Routine {
  public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Routine() {
        if (_handle) _handle.destroy();
    }

    // For co_await: runs it now, and goes on with the waiting one as soon as it has ended.
    auto operator co_await() &&;

  private:
    friend class RunningRoutine;
    explicit Routine(Handle handle) : _handle(handle) {}

    Handle _handle;
};

// What a routine may wait for, besides another one.
struct NextFrame {};   // after the per-frame hooks of the next frame
struct EndOfFrame {};  // after the cameras have drawn this frame
struct Seconds {       // of game time; at least until the next frame
    explicit Seconds(float seconds) : seconds(seconds) {}
    float seconds;
};

// A started routine. Handles may be kept for as long as one likes, and copied.
class RoutineHandle {
  public:
    RoutineHandle() = default;

    bool IsRunning() const;
    void Stop();  // it ends where it waits; nothing if it has ended

  private:
    friend class RunningRoutine;
    explicit RoutineHandle(uint64_t number) : _number(number) {}

    uint64_t _number = 0;  // routines are counted from 1
};

// The rest serves the compiler.

struct RoutineWait {
    enum class For { NextFrame, EndOfFrame, Seconds } what;
    float seconds = 0;
};

struct Routine::promise_type {
    RunningRoutine* running = nullptr;  // the started routine that this one is a part of
    Handle waiting;                     // the one that awaits this one
    std::exception_ptr failure;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    struct GoOnWithWaiting {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle ended) noexcept {
            if (Handle waiting = ended.promise().waiting) return waiting;
            return std::noop_coroutine();
        }
        void await_resume() noexcept {}
    };
    GoOnWithWaiting final_suspend() noexcept { return {}; }

    struct Suspend {
        RoutineWait wait;
        bool await_ready() noexcept { return false; }
        void await_suspend(Handle suspended) noexcept;
        void await_resume() noexcept {}
    };
    Suspend await_transform(NextFrame) { return {{RoutineWait::For::NextFrame}}; }
    Suspend await_transform(EndOfFrame) { return {{RoutineWait::For::EndOfFrame}}; }
    Suspend await_transform(Seconds wait) { return {{RoutineWait::For::Seconds, wait.seconds}}; }
    Routine&& await_transform(Routine&& routine) { return std::move(routine); }
};

inline auto Routine::operator co_await() && {
    struct Awaiter {
        Handle awaited;
        bool await_ready() noexcept { return false; }
        Handle await_suspend(Handle waiting) noexcept {
            awaited.promise().running = waiting.promise().running;
            awaited.promise().waiting = waiting;
            return awaited;
        }
        void await_resume() {
            if (awaited.promise().failure) std::rethrow_exception(awaited.promise().failure);
        }
    };
    return Awaiter{_handle};
}

}  // namespace Engine
