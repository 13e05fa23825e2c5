#include "client/meta/liveops/events/EventSchedules.h"

#include <fmt/format.h>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeConversion.h"
#include "event/schemas/shared/EventConfig.proto.h"

namespace Tallow {

namespace {

constexpr int64_t kSecondsPerDay = 24 * 60 * 60;

// Converts a timestamp of the configuration to seconds. The timestamp may be in seconds or in milliseconds.
int64_t ToSeconds(int64_t timestamp) {
    return TimeConversion::FromDateTimeToTimestamp(TimeConversion::FromTimestampToDateTime(timestamp));
}

// True if the event runs at the time `now`. Compares fractions of seconds, too, so that the event ends
// exactly at EndTimestamp, not a second later.
bool Contains(const EventInstance& window, DateTime now) {
    const int64_t ticks = (now - TimeConversion::UnixEpoch).Ticks;
    return window.StartTimestamp * TimeSpan::TicksPerSecond <= ticks &&
           ticks <= window.EndTimestamp * TimeSpan::TicksPerSecond;
}

std::optional<EventInstance> FindOnce(const grovenova::EventDefinition& definition, DateTime now) {
    const auto& once = definition.Schedule().Once();
    const int64_t start = ToSeconds(once.StartDateTimestampSeconds()) + once.StartTimeOfDaySeconds();
    const EventInstance window{&definition, start, start + once.DurationSeconds()};
    return Contains(window, now) ? std::optional(window) : std::nullopt;
}

std::optional<EventInstance> FindWeekly(const grovenova::EventDefinition& definition, DateTime now) {
    const auto& weekly = definition.Schedule().Weekly();
    const int startDay = weekly.StartDay();
    if (startDay < 0 || startDay > 6) return std::nullopt;

    const DateTime base = TimeConversion::FromTimestampToDateTime(weekly.StartDateTimestampSeconds());
    const int64_t first = TimeConversion::FromDateTimeToTimestamp(base) +
                          (startDay - base.DayOfWeek() + 7) % 7 * kSecondsPerDay +
                          weekly.StartTimeOfDaySeconds();
    const int64_t last =
        std::min(ToSeconds(weekly.EndDateTimestampSeconds()), TimeConversion::FromDateTimeToTimestamp(now));
    const int64_t period = 7 * kSecondsPerDay * weekly.WeeksBetweenRecurrence();
    for (int64_t start = first; start <= last; start += period) {
        const EventInstance window{&definition, start, start + weekly.DurationSeconds()};
        if (Contains(window, now)) return window;
        if (period <= 0) break;
    }
    return std::nullopt;
}

}  // namespace

std::string EventInstance::EventInstanceId() const {
    return fmt::format("{}_{}", EventDefinition->Id(), StartTimestamp);
}

std::optional<EventInstance> EventSchedules::FindActiveInstance(const grovenova::EventDefinition& definition,
                                                                DateTime now) {
    const grovenova::EventSchedule& schedule = definition.Schedule();
    if (schedule.HasOnce()) return FindOnce(definition, now);
    if (schedule.HasWeekly()) return FindWeekly(definition, now);
    const char* kind = schedule.HasDaily() ? "Daily" : schedule.HasMonthly() ? "Monthly" : "None";
    TallowLog::Error(LogCategory::All, fmt::format("{} schedule type not supported", kind));
    return std::nullopt;
}

}  // namespace Tallow
