#pragma once

#include <cstdint>

#include "client/foundation/time/DateTime.h"

enum DayOfWeek : int;  // a protobuf enumeration, from Monday 1 to Sunday 7

namespace Tallow::TimeUtil {

// How long ago something was, told in the largest unit that fits: "3 hours" and not "3 hours 12 minutes".
enum class TimeType { Moment, Second, Minute, Hour, Day };
TimeType RelativeTimeType(int64_t seconds, bool substituteMomentsAgo);
// Returns the time in its largest unit, rounded down: 2 for two and a half hours.
int64_t RelativeTimeFloorValue(int64_t seconds);
// Returns the seconds beyond the value of RelativeTimeFloorValue: 1800 for two and a half hours. Exception:
// below one minute, returns all seconds, not 0.
int64_t RelativeTimeFloorValueRemainder(int64_t seconds);

// ---- By the device's clock

TimeSpan GetCurrentTimeSpan();  // the time since 1970
uint64_t GetLocalUnixTimestamp();
int GetLocalTimeZoneOffsetMinutes();
void InitializeRandomSeed();  // seeds the engine's random numbers

// A stopwatch that the whole client shares. It starts at its first use, and again at each Reset.
TimeSpan Stopwatch();
void Reset();

// Converts the result of DateTime::DayOfWeek. Any other number becomes UNSPECIFIED.
::DayOfWeek ConvertDotNetToProto(int dayOfWeek);

}  // namespace Tallow::TimeUtil
