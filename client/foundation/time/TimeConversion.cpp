#include "client/foundation/time/TimeConversion.h"

#include <unicode/smpdtfmt.h>
#include <unicode/timezone.h>

#include <memory>
#include <vector>

#include "client/foundation/log/TallowLog.h"

namespace Tallow::TimeConversion {

namespace {

constexpr DateTime kLastDateTime{3'155'378'975'999'999'999};
constexpr double kMaxUnixSeconds = (kLastDateTime - UnixEpoch).TotalSeconds();
constexpr double kMinUnixSeconds = (DateTime() - UnixEpoch).TotalSeconds();
constexpr double kMaxUnixMilliseconds = (kLastDateTime - UnixEpoch).TotalMilliseconds();

constexpr const char* kPatterns[] = {
    "EEE, dd MMM yyyy HH:mm:ss z",  // in HTTP headers
    "yyyy-MM-dd'T'HH:mm:ss.SSSX",
    "yyyy-MM-dd'T'HH:mm:ssX",
    "yyyy-MM-dd'T'HH:mm:ss.SSS",
    "yyyy-MM-dd'T'HH:mm:ss",
    "yyyy-MM-dd HH:mm:ss",
    "yyyy-MM-dd",
    "M/d/yyyy HH:mm:ss",
    "M/d/yyyy",
    "M/d/yyyy HH:mm",
    "M/d/yyyy h:mm:ss a",
    "M/d/yyyy h:mm a",
};

std::vector<icu::SimpleDateFormat> MakeFormats() {
    std::vector<icu::SimpleDateFormat> formats;
    for (const char* pattern : kPatterns) {
        UErrorCode status = U_ZERO_ERROR;
        icu::SimpleDateFormat& format = formats.emplace_back(pattern, icu::Locale::getEnglish(), status);
        format.setTimeZone(*icu::TimeZone::getGMT());
        format.setLenient(false);
    }
    return formats;
}

std::unique_ptr<icu::TimeZone> FindTimeZone(std::string_view id) {
    std::unique_ptr<icu::TimeZone> zone(icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(id)));
    if (*zone == icu::TimeZone::getUnknown()) zone.reset(icu::TimeZone::createDefault());
    return zone;
}

// Returns how far the zone is ahead of UTC at `time`. If time.IsUtc is false, `time` is in the zone's local
// time.
TimeSpan OffsetAt(DateTime time, const icu::TimeZone& zone) {
    int32_t offset = 0, summerOffset = 0;
    UErrorCode status = U_ZERO_ERROR;
    zone.getOffset((time - UnixEpoch).TotalMilliseconds(), !time.IsUtc, offset, summerOffset, status);
    return TimeSpan::FromMilliseconds(offset + summerOffset);
}

template <class Number>
DateTime FromTimestamp(Number timestamp) {
    auto count = static_cast<double>(timestamp);
    if (count >= kMaxUnixMilliseconds || count < kMinUnixSeconds) {
        TallowLog::Error(LogCategory::Gameplay, "Invalid Timestamp. Larger than max DateTime milliseconds.");
        return UnixEpoch;
    }
    int64_t unit = count >= kMaxUnixSeconds ? TimeSpan::TicksPerMillisecond : TimeSpan::TicksPerSecond;
    return UnixEpoch + TimeSpan{static_cast<int64_t>(timestamp) * unit};
}

}  // namespace

int64_t FromDateTimeToTimestamp(DateTime time) { return (time - UnixEpoch).Ticks / TimeSpan::TicksPerSecond; }

int64_t FromDateTimeToTimestampMilliseconds(DateTime time) {
    return (time - UnixEpoch).Ticks / TimeSpan::TicksPerMillisecond;
}

int64_t FromDateTimeToFileTime(DateTime time) { return (time - DateTime::Of({.Year = 1601})).Ticks; }

DateTime FromTimestampToDateTime(int64_t timestamp) { return FromTimestamp(timestamp); }

DateTime FromTimestampToDateTime(uint64_t timestamp) { return FromTimestamp(timestamp); }

std::optional<DateTime> TryParseUtc(std::string_view text) {
    static const std::vector<icu::SimpleDateFormat> formats = MakeFormats();
    icu::UnicodeString unicode = icu::UnicodeString::fromUTF8(text).trim();
    for (const icu::SimpleDateFormat& format : formats) {
        icu::ParsePosition position;
        UDate milliseconds = format.parse(unicode, position);
        if (position.getIndex() > 0 && position.getIndex() == unicode.length())
            return UnixEpoch + TimeSpan::FromMilliseconds(milliseconds);
    }
    return std::nullopt;
}

DateTime ConvertTimeToTimeZone(DateTime time, std::string_view timeZoneId) {
    if (!time.IsUtc) time = {(time - OffsetAt(time, *FindTimeZone(""))).Ticks};
    return {(time + OffsetAt(time, *FindTimeZone(timeZoneId))).Ticks, false};
}

DateTime ToMutableLocalTime(DateTime time) { return time.IsUtc ? ConvertTimeToTimeZone(time, "") : time; }

}  // namespace Tallow::TimeConversion
