#include "client/network/calls/ServerClock.h"

#include <cmath>
#include "client/foundation/time/TimeConversion.h"

namespace Tallow {

INJECT_FIELDS(ServerClock, Larkhill::Object, _systemTimeProvider, _engineTimeProvider)

void ServerClock::PostConstruct() { SetServerTimeAtLastServerCall(_systemTimeProvider->UtcNow()); }

DateTime ServerClock::Now() const {
    const float seconds = _engineTimeProvider->RealtimeSinceStartup() - _lastClientSyncSeconds;
    return _serverTimeAtLastServerCall + TimeSpan::FromMilliseconds(std::round(seconds * 1000.0));
}

void ServerClock::SetServerTimeAtLastServerCall(DateTime time) {
    _serverTimeAtLastServerCall = time;
    _lastClientSyncSeconds = _engineTimeProvider->RealtimeSinceStartup();
}

int64_t ServerClock::ToTimestampSeconds() const { return TimeConversion::FromDateTimeToTimestamp(Now()); }

}  // namespace Tallow
