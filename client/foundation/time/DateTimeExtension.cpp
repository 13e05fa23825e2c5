#include "client/foundation/time/DateTimeExtension.h"

#include <fmt/core.h>

namespace Brindle::DateTimeExtension {

std::string ToIsoDate(Tallow::DateTime time) {
    const Tallow::DateTime::Parts parts = time.ToParts();
    return fmt::format("{:04}-{:02}-{:02}", parts.Year, parts.Month, parts.Day);
}

std::string To24HourShortString(Tallow::DateTime time) {
    const Tallow::DateTime::Parts parts = time.ToParts();
    return fmt::format("{:02}:{:02}:{:02}", parts.Hour, parts.Minute, parts.Second);
}

std::string ToInvariantText(Tallow::DateTime time) {
    const Tallow::DateTime::Parts parts = time.ToParts();
    return fmt::format("{:02}/{:02}/{:04} {}", parts.Month, parts.Day, parts.Year, To24HourShortString(time));
}

}  // namespace Brindle::DateTimeExtension
