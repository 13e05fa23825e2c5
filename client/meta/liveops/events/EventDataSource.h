#pragma once

#include <vector>

#include "client/foundation/events/Event.h"
#include "client/meta/liveops/events/EventSchedules.h"

namespace Tallow {

// A running event as the EventApi reports it.
struct ActiveEventDto {
    EventInstance Instance;
    int32_t Progress = 0;
};

struct EventsGameState {
    std::vector<ActiveEventDto> ActiveEvents;
};

// A running event as the client sees it. Screens take its texts from the EventDefinition.
struct EventInfo {
    explicit EventInfo(const ActiveEventDto& dto);

    std::string EventInstanceId;
    DateTime StartTime, EndTime;
    int32_t Progress;
    const grovenova::EventDefinition* EventDefinition;
};

// Keeps the running events, in the order in which the configuration lists them.
class EventDataSource final : public Larkhill::Object {
  public:
    Larkhill::Event<> EventInfoUpdated;

    const std::vector<EventInfo>& ActiveEvents() const { return _activeEvents; }
    bool IsActive(const std::string& eventInstanceId) const;
    void UpdateFromDto(const EventsGameState& state);

  private:
    std::vector<EventInfo> _activeEvents;
};

}  // namespace Tallow
