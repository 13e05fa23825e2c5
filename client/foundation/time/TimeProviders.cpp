#include "client/foundation/time/TimeProviders.h"

#include <time.h>

namespace Tallow {

namespace {

double SecondsSinceTheDeviceStarted() {
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

const double startup = SecondsSinceTheDeviceStarted();

}  // namespace

float EngineTimeProvider::RealtimeSinceStartup() const {
    return static_cast<float>(SecondsSinceTheDeviceStarted() - startup);
}

INJECT_FIELDS(MutableTimeProvider, Larkhill::Object, _serverClock)

DateTime MutableTimeProvider::Now() const { return _serverClock->Now(); }

}  // namespace Tallow
