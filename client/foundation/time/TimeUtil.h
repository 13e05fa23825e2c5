#pragma once

#include <cstdint>

#include "client/foundation/time/DateTime.h"

enum DayOfWeek : int;  // a message's: from Monday 1 to Sunday 7

namespace Tallow::TimeUtil {

// How long ago something was, told in the largest unit that fits: "3 hours" and not "3 hours 12 minutes".
enum class TimeType { Moment, Second, Minute, Hour, Day };
TimeType RelativeTimeType(int64_t seconds, bool substituteMomentsAgo);
int64_t RelativeTimeFloorValue(int64_t seconds);  // how many of that unit
int64_t RelativeTimeFloorValueRemainder(
    int64_t seconds);  // the seconds beyond them; all, if they are the unit

// ---- By the device's clock

TimeSpan GetCurrentTimeSpan();  // since 1970
uint64_t GetLocalUnixTimestamp();
int GetLocalTimeZoneOffsetMinutes();
void InitializeRandomSeed();  // of the engine's chance

// One stopwatch for everybody. It runs from when it is first read, or from the last Reset.
TimeSpan Stopwatch();
void Reset();

// From what DateTime::DayOfWeek gives; any other number is unspecified.
::DayOfWeek ConvertDotNetToProto(int dayOfWeek);

}  // namespace Tallow::TimeUtil
