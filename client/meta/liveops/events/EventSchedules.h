#pragma once

#include <optional>
#include <string>

#include "client/foundation/time/DateTime.h"

namespace grovenova {
class EventDefinition;
}

namespace Tallow {

// One window of one event, in Unix seconds. Both ends belong to it.
struct EventInstance {
    const grovenova::EventDefinition* EventDefinition = nullptr;  // of the game data
    int64_t StartTimestamp = 0;
    int64_t EndTimestamp = 0;

    std::string EventInstanceId() const;  // "12_1704880800"
};

namespace EventSchedules {

// Knows schedules that are once or weekly; any other is logged, and never runs.
std::optional<EventInstance> FindActiveInstance(const grovenova::EventDefinition& definition, DateTime now);

}  // namespace EventSchedules
}  // namespace Tallow
