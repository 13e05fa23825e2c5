#include <gtest/gtest.h>
#include <unicode/timezone.h>

#include "client/foundation/time/CounterTiming.h"
#include "client/foundation/time/MovingAverage.h"
#include "client/foundation/time/PersistableDateTime.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/time/TimeUtil.h"
#include "engine/core/DeviceClock.h"
#include "engine/core/Frame.h"
#include "engine/math/Random.h"
#include "shared/meta/Scheduling/DayOfWeek.proto.h"

namespace Tallow {
namespace {

using namespace TimeConversion;

// Writes the time as "2020-09-13 12:26:40".
std::string Text(DateTime time) {
    auto [year, month, day, hour, minute, second] = time.ToParts();
    char text[64];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", year, month, day, hour, minute, second);
    return text;
}

TEST(TimeConversion, TellsSecondsFromMilliseconds) {
    for (auto [timestamp, text] : {std::pair{int64_t{0}, "1970-01-01 00:00:00"},
                                   {1'600'000'000, "2020-09-13 12:26:40"},
                                   {1'600'000'000'000, "2020-09-13 12:26:40"},
                                   {253'402'300'799, "9999-12-31 23:59:59"},
                                   {253'402'300'800'000, "1970-01-01 00:00:00"},
                                   {-1, "1969-12-31 23:59:59"},
                                   {INT64_MIN, "1970-01-01 00:00:00"}})
        EXPECT_EQ(Text(FromTimestampToDateTime(timestamp)), text) << timestamp;
    EXPECT_EQ(FromTimestampToDateTime(UINT64_MAX), UnixEpoch);
}

TEST(TimeConversion, CutsTimestampsTowardsZero) {
    EXPECT_EQ(FromDateTimeToTimestamp(UnixEpoch + TimeSpan::FromSeconds(1.9)), 1);
    EXPECT_EQ(FromDateTimeToTimestamp(UnixEpoch - TimeSpan::FromSeconds(1.9)), -1);
    EXPECT_EQ(FromDateTimeToTimestampMilliseconds(UnixEpoch + TimeSpan::FromSeconds(1.9)), 1900);
}

TEST(TimeConversion, CountsFileTimesFrom1601) {
    EXPECT_EQ(FromDateTimeToFileTime(UnixEpoch), 116'444'736'000'000'000);
}

TEST(TimeConversion, ReadsTheDatesThatServersSend) {
    for (auto [text, expected] : {std::pair{"Sat, 26 Dec 2026 08:38:05 GMT", "2026-12-26 08:38:05"},
                                  {"2026-12-26T08:38:05Z", "2026-12-26 08:38:05"},
                                  {"2026-12-26T08:38:05.1234567+02:00", "2026-12-26 06:38:05"},
                                  {"2026-12-26", "2026-12-26 00:00:00"},
                                  {"2026-13-26", "none"},
                                  {"tomorrow", "none"},
                                  {"", "none"}}) {
        auto time = TryParseUtc(text);
        EXPECT_EQ(time ? Text(*time) : "none", expected) << text;
    }
}

TEST(TimeConversion, KnowsTimeZones) {
    icu::TimeZone::adoptDefault(icu::TimeZone::createTimeZone("America/New_York"));
    DateTime summer = DateTime::Of({2026, 7, 1, 12, 0, 0});
    for (auto [zone, text] : {std::pair{"Europe/Paris", "2026-07-01 14:00:00"},
                              {"Asia/Kolkata", "2026-07-01 17:30:00"},
                              {"", "2026-07-01 08:00:00"},
                              {"Middle/Earth", "2026-07-01 08:00:00"}})
        EXPECT_EQ(Text(ConvertTimeToTimeZone(summer, zone)), text) << zone;
    DateTime local = ToMutableLocalTime(summer);
    EXPECT_EQ(Text(ConvertTimeToTimeZone(local, "Europe/Paris")), "2026-07-01 14:00:00");
    icu::TimeZone::adoptDefault(icu::TimeZone::createTimeZone("UTC"));
}

TEST(DateTime, KnowsTheCalendar) {
    DateTime leapDay = DateTime::Of({2024, 2, 28, 23, 59, 59}) + TimeSpan::FromSeconds(1);
    EXPECT_EQ(Text(leapDay), "2024-02-29 00:00:00");
    EXPECT_EQ(leapDay.DayOfWeek(), 4);
    EXPECT_EQ(Text(DateTime()), "0001-01-01 00:00:00");
    EXPECT_EQ(Text(SafeInvalidTime), "3000-01-01 00:00:00");
}

TEST(TimeUtil, TellsHowLongAgoSomethingWas) {
    using enum TimeUtil::TimeType;
    struct Case {
        int64_t seconds;
        TimeUtil::TimeType type;
        int64_t value, remainder;
    };
    for (auto [seconds, type, value, remainder] : {Case{-3, Second, 0, 0},
                                                   {5, Second, 5, 5},
                                                   {60, Minute, 1, 0},
                                                   {7199, Hour, 1, 3599},
                                                   {200'000, Day, 2, 27'200}}) {
        EXPECT_EQ(TimeUtil::RelativeTimeType(seconds, false), type) << seconds;
        EXPECT_EQ(TimeUtil::RelativeTimeFloorValue(seconds), value) << seconds;
        EXPECT_EQ(TimeUtil::RelativeTimeFloorValueRemainder(seconds), remainder) << seconds;
    }
    EXPECT_EQ(TimeUtil::RelativeTimeType(5, true), Moment);
    EXPECT_EQ(TimeUtil::RelativeTimeType(6, true), Second);
}

TEST(TimeUtil, MessagesCountTheirDaysFromMonday) {
    for (auto [day, expected] :
         {std::pair{0, SUNDAY}, {1, MONDAY}, {6, SATURDAY}, {7, UNSPECIFIED}, {-1, UNSPECIFIED}})
        EXPECT_EQ(TimeUtil::ConvertDotNetToProto(day), expected) << day;
}

TEST(CounterTiming, CountsNoLongerThanAllowed) {
    EXPECT_EQ(CounterTiming::DetermineCountTime({100, 2}, 0, 50), 0.5f);
    EXPECT_EQ(CounterTiming::DetermineCountTime({100, 2}, 500, 0), 2);
    EXPECT_EQ(CounterTiming::DetermineCountTime({0, 2}, 3, 3), 2);
}

TEST(MovingAverage, ForgetsOldSamples) {
    MovingAverage average(3);
    for (float sample : {1, 2, 3, 4})
        average.AddSample(sample);
    EXPECT_EQ(average.GetAverage(), 3);
}

TEST(DeviceClock, AVirtualClockMovesWithTheFramesAndWithTheTest) {
    const DateTime before = DateTime::UtcNow();
    {
        Engine::VirtualClock clock;
        Engine::Step(0.5f);
        clock.Advance(59.5);
        EXPECT_EQ(DateTime::UtcNow(), DateTime::Of({2026, 1, 5, 12, 1, 0}));
        clock.SetDate(0);
        EXPECT_EQ(DateTime::UtcNow(), TimeConversion::UnixEpoch);
        EXPECT_EQ(EngineTimeProvider().RealtimeSinceStartup(), 60);
    }
    EXPECT_GE(DateTime::UtcNow(), before);
}

TEST(TimeUtil, GoesByTheDevicesClock) {
    auto draw = [] {
        TimeUtil::InitializeRandomSeed();
        return Engine::Random::Range(0, 1 << 30);
    };
    Engine::VirtualClock clock(1000);
    clock.Advance(1);
    TimeUtil::Reset();
    const int32_t first = draw();
    EXPECT_EQ(draw(), first);

    clock.Advance(1.75);
    EXPECT_NE(draw(), first);
    EXPECT_EQ(TimeUtil::GetCurrentTimeSpan().TotalSeconds(), 1002.75);
    EXPECT_EQ(TimeUtil::GetLocalUnixTimestamp(), 1002u);
    clock.SetDate(0);
    EXPECT_EQ(TimeUtil::Stopwatch().TotalSeconds(), 1.75);
}

TEST(PersistableDateTime, KeepsItsTimeIfItsTextIsInvalid) {
    const DateTime time = DateTime::Of({2026, 3, 4, 5, 6, 7});
    PersistableDateTime loaded;
    loaded.value = PersistableDateTime(time).value;
    EXPECT_EQ(loaded.Get(), time);
    loaded.value = "soon";
    EXPECT_EQ(loaded.Get(), time);
}

}  // namespace
}  // namespace Tallow
