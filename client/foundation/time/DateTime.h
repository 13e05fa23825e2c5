#pragma once

#include <compare>
#include <cstdint>

namespace Tallow {

// A length of time, in units of 100 ns.
struct TimeSpan {
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;

    int64_t Ticks = 0;

    static constexpr TimeSpan FromMilliseconds(double count) { return Round(count * TicksPerMillisecond); }
    static constexpr TimeSpan FromSeconds(double count) { return Round(count * TicksPerSecond); }
    static constexpr TimeSpan FromMinutes(double count) { return FromSeconds(count * 60); }
    static constexpr TimeSpan FromHours(double count) { return FromMinutes(count * 60); }
    static constexpr TimeSpan FromDays(double count) { return FromHours(count * 24); }

    constexpr double TotalMilliseconds() const { return static_cast<double>(Ticks) / TicksPerMillisecond; }
    constexpr double TotalSeconds() const { return static_cast<double>(Ticks) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
    constexpr double TotalHours() const { return TotalMinutes() / 60; }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator-() const { return {-Ticks}; }
    constexpr TimeSpan operator+(TimeSpan other) const { return {Ticks + other.Ticks}; }
    constexpr TimeSpan operator-(TimeSpan other) const { return {Ticks - other.Ticks}; }

  private:
    static constexpr TimeSpan Round(double ticks) {
        return {static_cast<int64_t>(ticks + (ticks < 0 ? -0.5 : 0.5))};
    }
};

// A point in time, in units of 100 ns since the beginning of the year 1: in UTC, or in some local time.
struct DateTime {
    int64_t Ticks = 0;
    bool IsUtc = true;

    // The date and the time as separate numbers.
    struct Parts {
        int Year = 1, Month = 1, Day = 1;
        int Hour = 0, Minute = 0, Second = 0;
    };

    static DateTime Of(const Parts& parts, bool isUtc = true);
    static DateTime UtcNow();  // by the device's clock; services ask an ITimeProvider instead

    Parts ToParts() const;
    int DayOfWeek() const;  // from Sunday 0 to Saturday 6

    // Comparisons ignore IsUtc.
    constexpr auto operator<=>(const DateTime& other) const { return Ticks <=> other.Ticks; }
    constexpr bool operator==(const DateTime& other) const { return Ticks == other.Ticks; }
    constexpr DateTime operator+(TimeSpan span) const { return {Ticks + span.Ticks, IsUtc}; }
    constexpr DateTime operator-(TimeSpan span) const { return {Ticks - span.Ticks, IsUtc}; }
    constexpr TimeSpan operator-(DateTime other) const { return {Ticks - other.Ticks}; }
};

}  // namespace Tallow
