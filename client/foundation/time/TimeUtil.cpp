#include "client/foundation/time/TimeUtil.h"

#include <algorithm>
#include <cmath>

#include "client/foundation/time/TimeConversion.h"
#include "shared/meta/Scheduling/DayOfWeek.pb.h"

namespace Tallow::TimeUtil {

namespace {

constexpr int64_t kMomentsLimit = 5;

struct Unit {
    TimeType type;
    int64_t seconds;
};
constexpr Unit kUnits[] = {
    {TimeType::Day, 86400}, {TimeType::Hour, 3600}, {TimeType::Minute, 60}, {TimeType::Second, 1}};

const Unit& UnitFor(int64_t seconds) {
    return *std::ranges::find_if(
        kUnits, [=](const Unit& unit) { return seconds >= unit.seconds || unit.seconds == 1; });
}

}  // namespace

TimeType RelativeTimeType(int64_t seconds, bool substituteMomentsAgo) {
    if (substituteMomentsAgo && seconds <= kMomentsLimit) return TimeType::Moment;
    return UnitFor(seconds).type;
}

int64_t RelativeTimeFloorValue(int64_t seconds) {
    seconds = std::max<int64_t>(seconds, 0);
    return seconds / UnitFor(seconds).seconds;
}

int64_t RelativeTimeFloorValueRemainder(int64_t seconds) {
    seconds = std::max<int64_t>(seconds, 0);
    const Unit& unit = UnitFor(seconds);
    return unit.type == TimeType::Second ? seconds : seconds % unit.seconds;
}

int GetLocalTimeZoneOffsetMinutes() {
    DateTime now = DateTime::UtcNow();
    return static_cast<int>(std::lround((TimeConversion::ToMutableLocalTime(now) - now).TotalMinutes()));
}

::DayOfWeek ConvertDotNetToProto(int dayOfWeek) {
    if (dayOfWeek < 0 || dayOfWeek > 6) return ::UNSPECIFIED;
    return dayOfWeek == 0 ? ::SUNDAY : static_cast<::DayOfWeek>(dayOfWeek);
}

}  // namespace Tallow::TimeUtil
