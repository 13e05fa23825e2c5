#include "client/foundation/time/TimeProviders.h"

#include "engine/core/DeviceClock.h"

namespace Tallow {

float EngineTimeProvider::RealtimeSinceStartup() const {
    return static_cast<float>(Engine::DeviceClock::SecondsSinceStartup());
}

INJECT_FIELDS(MutableTimeProvider, Larkhill::Object, _serverClock)

DateTime MutableTimeProvider::Now() const { return _serverClock->Now(); }

}  // namespace Tallow
