#pragma once

#include <cstdint>

namespace Engine {

// The one clock of the process; nothing else asks the system for the time. Any thread may read it. What knows
// nothing of the engine is given `DeviceClock::UnixMicroseconds` as a function.
namespace DeviceClock {

int64_t UnixMicroseconds();    // since 1970, in universal time; jumps when the user sets the clock
double SecondsSinceStartup();  // never jumps; goes on while the game is paused and while the device sleeps

}  // namespace DeviceClock

// While one exists, the device's clock stands still but for the frames: each Step moves it by its time.
class VirtualClock {
  public:
    static constexpr int64_t kDefaultStart = 1'767'614'400;  // Monday, 5 January 2026, at noon

    explicit VirtualClock(int64_t unixSeconds = kDefaultStart);
    VirtualClock(const VirtualClock&) = delete;
    VirtualClock& operator=(const VirtualClock&) = delete;
    ~VirtualClock();

    // Lets time pass without a frame, as in the background. Nothing while the clock is the real one.
    static void Advance(double seconds);
    // As a user does who sets the device's clock: the time since the start stays as it is.
    void SetDate(int64_t unixSeconds);
};

}  // namespace Engine
