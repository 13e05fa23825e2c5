#include "client/foundation/time/DateTime.h"

#include <chrono>

#include "client/foundation/time/TimeConversion.h"
#include "engine/core/DeviceClock.h"

namespace Tallow {

namespace {

using namespace std::chrono;

using Tick = duration<int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;

sys_time<Tick> ToChrono(const DateTime& time) {
    return sys_time<Tick>(Tick((time - TimeConversion::UnixEpoch).Ticks));
}

DateTime FromChrono(sys_time<Tick> time, bool isUtc) {
    return {TimeConversion::UnixEpoch.Ticks + time.time_since_epoch().count(), isUtc};
}

}  // namespace

DateTime DateTime::Of(const Parts& parts, bool isUtc) {
    sys_days day = year(parts.Year) / parts.Month / parts.Day;
    return FromChrono(day + hours(parts.Hour) + minutes(parts.Minute) + seconds(parts.Second), isUtc);
}

DateTime DateTime::UtcNow() {
    return FromChrono(sys_time<Tick>(microseconds(Engine::DeviceClock::UnixMicroseconds())), true);
}

DateTime::Parts DateTime::ToParts() const {
    sys_time<Tick> time = ToChrono(*this);
    auto day = floor<days>(time);
    year_month_day date = day;
    hh_mm_ss clock(floor<seconds>(time - day));
    return {int(date.year()),           int(unsigned(date.month())),  int(unsigned(date.day())),
            int(clock.hours().count()), int(clock.minutes().count()), int(clock.seconds().count())};
}

int DateTime::DayOfWeek() const { return int(weekday(floor<days>(ToChrono(*this))).c_encoding()); }

}  // namespace Tallow
