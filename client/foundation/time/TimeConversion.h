#pragma once

#include <optional>
#include <string_view>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// Between date-times and what servers and files hold: seconds or milliseconds since 1970, and texts.
namespace TimeConversion {

constexpr DateTime UnixEpoch{621'355'968'000'000'000};
constexpr DateTime SafeInvalidTime{
    946'392'768'000'000'000};  // the year 3000, for a time that is missing or wrong

int64_t FromDateTimeToTimestamp(DateTime time);              // whole seconds
int64_t FromDateTimeToTimestampMilliseconds(DateTime time);  // whole milliseconds
int64_t FromDateTimeToFileTime(DateTime time);               // in units of 100 ns since 1601

// Seconds, or milliseconds if so many seconds would be after the year 9999.
DateTime FromTimestampToDateTime(int64_t timestamp);
DateTime FromTimestampToDateTime(uint64_t timestamp);

// Takes the forms that servers use; without a zone it is universal time.
std::optional<DateTime> TryParseUtc(std::string_view text);

// As clocks show it in the zone of this name ("Europe/Paris"); without a known name, in that of the device.
DateTime ConvertTimeToTimeZone(DateTime time, std::string_view timeZoneId);
DateTime ToMutableLocalTime(DateTime time);

}  // namespace TimeConversion

}  // namespace Tallow
