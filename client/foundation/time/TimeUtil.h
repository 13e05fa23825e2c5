#pragma once

#include <cstdint>

enum DayOfWeek : int;  // a message's: from Monday 1 to Sunday 7

namespace Tallow::TimeUtil {

// How long ago something was, told in the largest unit that fits: "3 hours" and not "3 hours 12 minutes".
enum class TimeType { Moment, Second, Minute, Hour, Day };
TimeType RelativeTimeType(int64_t seconds, bool substituteMomentsAgo);
int64_t RelativeTimeFloorValue(int64_t seconds);  // how many of that unit
int64_t RelativeTimeFloorValueRemainder(
    int64_t seconds);  // the seconds beyond them; all, if they are the unit

int GetLocalTimeZoneOffsetMinutes();

// From what DateTime::DayOfWeek gives; any other number is unspecified.
::DayOfWeek ConvertDotNetToProto(int dayOfWeek);

}  // namespace Tallow::TimeUtil
