#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <utility>

namespace Engine {

class RunningRoutine;

// The return type of functions that run over several frames:
//
//     Routine Blink() {
//         SetVisible(false);
//         co_await Seconds(0.5f);
//         SetVisible(true);
//         co_await FadeOut();  // waits until another routine has ended
//     }
//
// A routine does nothing until a component starts it (Component::StartRoutine) or another routine awaits it.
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

    // Lets another routine co_await this one, which then runs at once. The other routine goes on as soon as
    // this one has ended.
    auto operator co_await() &&;

  private:
    friend class RunningRoutine;
    explicit Routine(Handle handle) : _handle(handle) {}

    Handle _handle;
};

// What a routine can co_await, besides another routine.
struct NextFrame {};   // waits until the OnFrame hooks of the next frame have run
struct EndOfFrame {};  // waits until the cameras have drawn this frame, or the next if they already have
struct Seconds {       // waits for game time, at least until the next frame
    explicit Seconds(float seconds) : seconds(seconds) {}
    float seconds;
};

// Refers to a started routine. Handles can be copied, and may be kept after the routine has ended.
class RoutineHandle {
  public:
    RoutineHandle() = default;

    bool IsRunning() const;
    void Stop();  // ends the routine where it waits; does nothing if it has ended already

  private:
    friend class RunningRoutine;
    explicit RoutineHandle(uint64_t number) : _number(number) {}

    uint64_t _number = 0;  // 0 means no routine; routines are numbered from 1
};

// The rest of this file is what the compiler needs to make coroutines of routines.

struct RoutineWait {
    enum class For { NextFrame, EndOfFrame, Seconds } what;
    float seconds = 0;
};

struct Routine::promise_type {
    RunningRoutine* running = nullptr;  // the started routine that this routine is a part of
    Handle waiting;                     // the routine that awaits this one, if any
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
