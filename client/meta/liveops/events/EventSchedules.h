#pragma once

#include <optional>
#include <string>

#include "client/foundation/time/DateTime.h"

namespace grovenova {
class EventDefinition;
}

namespace Tallow {

// One period in which an event runs: from StartTimestamp to EndTimestamp, both included, in Unix seconds.
struct EventInstance {
    const grovenova::EventDefinition* EventDefinition = nullptr;  // owned by the game data
    int64_t StartTimestamp = 0;
    int64_t EndTimestamp = 0;

    std::string EventInstanceId() const;  // such as "12_1704880800"
};

namespace EventSchedules {

// Returns the period of the event that contains `now`, if there is one. Supports only schedules of the kinds
// Once and Weekly; events with any other schedule are logged as errors and never run.
std::optional<EventInstance> FindActiveInstance(const grovenova::EventDefinition& definition, DateTime now);

}  // namespace EventSchedules
}  // namespace Tallow
