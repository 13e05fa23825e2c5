#include "client/foundation/util/LowMemoryWarnings.h"

#include <limits>

#include "engine/core/Time.h"

namespace Bluefinch::Utils {

namespace {

constexpr double kMinNotificationInterval = 15;

int warningCount = 0;
double nextAllowedCallTime = -std::numeric_limits<double>::infinity();

}  // namespace

Larkhill::Event<> MemoryUtils::LowMemory;

int MemoryUtils::NumberOfLowMemoryWarnings() { return warningCount; }

void MemoryUtils::EngineLowMemoryCallback() {
    ++warningCount;
    const double now = Engine::Time::Real();
    const bool isFirst = now >= nextAllowedCallTime;
    nextAllowedCallTime = now + kMinNotificationInterval;
    if (isFirst) LowMemory();
}

}  // namespace Bluefinch::Utils
