#include "client/foundation/time/TimeUtil.h"

#include <algorithm>
#include <cmath>

#include "client/foundation/time/TimeConversion.h"
#include "engine/core/DeviceClock.h"
#include "engine/math/Random.h"
#include "shared/meta/Scheduling/DayOfWeek.proto.h"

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

double& StopwatchStart() {
    static double start = Engine::DeviceClock::SecondsSinceStartup();
    return start;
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

TimeSpan GetCurrentTimeSpan() { return DateTime::UtcNow() - TimeConversion::UnixEpoch; }

uint64_t GetLocalUnixTimestamp() {
    return static_cast<uint64_t>(TimeConversion::FromDateTimeToTimestamp(DateTime::UtcNow()));
}

int GetLocalTimeZoneOffsetMinutes() {
    DateTime now = DateTime::UtcNow();
    return static_cast<int>(std::lround((TimeConversion::ToMutableLocalTime(now) - now).TotalMinutes()));
}

void InitializeRandomSeed() {
    Engine::Random::Seed(static_cast<uint32_t>(TimeConversion::ToMutableLocalTime(DateTime::UtcNow()).Ticks));
}

TimeSpan Stopwatch() {
    const double start = StopwatchStart();
    return TimeSpan::FromSeconds(Engine::DeviceClock::SecondsSinceStartup() - start);
}

void Reset() { StopwatchStart() = Engine::DeviceClock::SecondsSinceStartup(); }

::DayOfWeek ConvertDotNetToProto(int dayOfWeek) {
    if (dayOfWeek < 0 || dayOfWeek > 6) return ::UNSPECIFIED;
    return dayOfWeek == 0 ? ::SUNDAY : static_cast<::DayOfWeek>(dayOfWeek);
}

}  // namespace Tallow::TimeUtil
