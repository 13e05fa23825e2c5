#include "client/meta/liveops/schedule/BreakoutScheduleDataSource.h"

#include <algorithm>

#include "client/foundation/time/TimeProviders.h"
#include "shared/meta/Scheduling/actions/BreakoutScheduledAction.proto.h"

namespace Tallow {

INJECT_FIELDS(BreakoutScheduleDataSource, DataPropagator, _time)

std::optional<DateTime> BreakoutScheduleDataSource::TryFindExpiryTimeForBreakout(int32_t breakoutId) const {
    for (const BreakoutScheduleEvent& event : _events)
        if (event.ExpiringBreakoutId == breakoutId) return event.EventTime;
    return std::nullopt;
}

void BreakoutScheduleDataSource::Clear() {
    _events.clear();
    _nextBreakoutRolloverTime = TimeConversion::SafeInvalidTime;
}

void BreakoutScheduleDataSource::AddBreakoutEvent(uint64_t timestamp, const BreakoutScheduledAction& action) {
    if (!action.HasBreakoutSpawns() && !action.HasBreakoutExpires()) return;
    _events.push_back({TimeConversion::FromTimestampToDateTime(timestamp), std::nullopt});
    if (action.HasBreakoutExpires())
        _events.back().ExpiringBreakoutId = action.BreakoutExpires().BreakoutId();

    _nextBreakoutRolloverTime = TimeConversion::SafeInvalidTime;
    for (const BreakoutScheduleEvent& event : _events)
        if (event.EventTime > _time->Now())
            _nextBreakoutRolloverTime = std::min(_nextBreakoutRolloverTime, event.EventTime);
}

}  // namespace Tallow
