#pragma once

#include <cstdint>

namespace Engine {

// The clock of the game. Only the logger, and code that measures short times such as the length of a frame,
// ask the system instead. Any thread may read this clock. Other code that can't use the engine gets
// `DeviceClock::UnixMicroseconds` passed in as a function.
namespace DeviceClock {

int64_t UnixMicroseconds();    // since 1970, in universal time; jumps when the user sets the clock
double SecondsSinceStartup();  // never jumps; goes on while the game is paused and while the device sleeps

}  // namespace DeviceClock

// For tests and the tour. While a VirtualClock exists, DeviceClock doesn't follow the system's clock.
// Instead, each Step(dt) advances it by dt.
class VirtualClock {
  public:
    static constexpr int64_t kDefaultStart = 1'767'614'400;  // Monday, 5 January 2026, at noon

    explicit VirtualClock(int64_t unixSeconds = kDefaultStart);
    VirtualClock(const VirtualClock&) = delete;
    VirtualClock& operator=(const VirtualClock&) = delete;
    ~VirtualClock();

    // Lets time pass without a frame, as if the game were in the background. Has no effect on the real clock.
    static void Advance(double seconds);
    // Sets the date, as a user can do on the device. SecondsSinceStartup stays as it is.
    void SetDate(int64_t unixSeconds);
};

}  // namespace Engine
