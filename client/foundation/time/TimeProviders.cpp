#include "client/foundation/time/TimeProviders.h"

#include "client/foundation/injection/Injector.h"
#include "client/foundation/time/ITimeOffset.h"
#include "engine/core/DeviceClock.h"

namespace Tallow {

float EngineTimeProvider::RealtimeSinceStartup() const {
    return static_cast<float>(Engine::DeviceClock::SecondsSinceStartup());
}

INJECT_FIELDS(MutableTimeProvider, Larkhill::Object, _serverClock)

DateTime MutableTimeProvider::Now() const {
    const auto* cheat = Larkhill::FindService<ITimeOffset>();
    return _serverClock->Now() + (cheat ? cheat->Offset() : TimeSpan());
}

}  // namespace Tallow
