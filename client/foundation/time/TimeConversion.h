#pragma once

#include <optional>
#include <string_view>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// Converts between DateTime and the times of servers and files: texts, seconds or milliseconds since 1970.
namespace TimeConversion {

constexpr DateTime UnixEpoch{621'355'968'000'000'000};
// The year 3000, for a time that is missing or wrong.
constexpr DateTime SafeInvalidTime{946'392'768'000'000'000};

int64_t FromDateTimeToTimestamp(DateTime time);  // in seconds since 1970
int64_t FromDateTimeToTimestampMilliseconds(DateTime time);
int64_t FromDateTimeToFileTime(DateTime time);  // in units of 100 ns since 1601

// Converts seconds since 1970. If that time would be after the year 9999, the number counts as milliseconds.
DateTime FromTimestampToDateTime(int64_t timestamp);
DateTime FromTimestampToDateTime(uint64_t timestamp);

// Accepts the formats that servers use. A text without a time zone is in UTC.
std::optional<DateTime> TryParseUtc(std::string_view text);

// Returns the local time in a zone such as "Europe/Paris", or in the device's zone if the id is unknown.
DateTime ConvertTimeToTimeZone(DateTime time, std::string_view timeZoneId);
DateTime ToMutableLocalTime(DateTime time);

}  // namespace TimeConversion

}  // namespace Tallow
