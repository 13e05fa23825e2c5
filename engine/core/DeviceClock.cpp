#include "engine/core/DeviceClock.h"

#include <time.h>

#include <atomic>
#include <cmath>
#include <stdexcept>

namespace Engine {

namespace {

constexpr int64_t kMicrosecondsPerSecond = 1'000'000;

int64_t ReadSystemClock(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return time.tv_sec * kMicrosecondsPerSecond + time.tv_nsec / 1000;
}

const int64_t realStartup = ReadSystemClock(CLOCK_BOOTTIME);

std::atomic<bool> isClockVirtual = false;
std::atomic<int64_t> virtualStartup = 0;  // in Unix time
std::atomic<int64_t> virtualElapsed = 0;

}  // namespace

int64_t DeviceClock::UnixMicroseconds() {
    return isClockVirtual ? virtualStartup + virtualElapsed : ReadSystemClock(CLOCK_REALTIME);
}

double DeviceClock::SecondsSinceStartup() {
    const int64_t elapsed =
        isClockVirtual ? virtualElapsed.load() : ReadSystemClock(CLOCK_BOOTTIME) - realStartup;
    return static_cast<double>(elapsed) / kMicrosecondsPerSecond;
}

VirtualClock::VirtualClock(int64_t unixSeconds) {
    if (isClockVirtual) throw std::logic_error("There is a virtual clock already");
    virtualElapsed = 0;
    SetDate(unixSeconds);
    isClockVirtual = true;
}

VirtualClock::~VirtualClock() { isClockVirtual = false; }

void VirtualClock::Advance(double seconds) {
    virtualElapsed += std::llround(seconds * kMicrosecondsPerSecond);
}

void VirtualClock::SetDate(int64_t unixSeconds) {
    virtualStartup = unixSeconds * kMicrosecondsPerSecond - virtualElapsed;
}

}  // namespace Engine
