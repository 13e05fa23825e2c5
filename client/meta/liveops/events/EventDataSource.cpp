#include "client/meta/liveops/events/EventDataSource.h"

#include <algorithm>

#include "client/foundation/time/TimeConversion.h"

namespace Tallow {

EventInfo::EventInfo(const ActiveEventDto& dto)
    : EventInstanceId(dto.Instance.EventInstanceId()),
      StartTime(TimeConversion::FromTimestampToDateTime(dto.Instance.StartTimestamp)),
      EndTime(TimeConversion::FromTimestampToDateTime(dto.Instance.EndTimestamp)),
      Progress(dto.Progress),
      EventDefinition(dto.Instance.EventDefinition) {}

bool EventDataSource::IsActive(const std::string& eventInstanceId) const {
    return std::ranges::count(_activeEvents, eventInstanceId, &EventInfo::EventInstanceId) > 0;
}

void EventDataSource::UpdateFromDto(const EventsGameState& state) {
    _activeEvents.clear();
    for (const ActiveEventDto& dto : state.ActiveEvents)
        _activeEvents.emplace_back(dto);
    EventInfoUpdated();
}

}  // namespace Tallow
