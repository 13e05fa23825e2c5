#include "client/foundation/time/DateTimeExtension.h"

#include <fmt/core.h>

namespace Brindle::DateTimeExtension {

std::string To24HourShortString(Tallow::DateTime time) {
    const Tallow::DateTime::Parts parts = time.ToParts();
    return fmt::format("{:02}:{:02}:{:02}", parts.Hour, parts.Minute, parts.Second);
}

std::string ToInvariantText(Tallow::DateTime time) {
    const Tallow::DateTime::Parts parts = time.ToParts();
    return fmt::format("{:02}/{:02}/{:04} {}", parts.Month, parts.Day, parts.Year, To24HourShortString(time));
}

}  // namespace Brindle::DateTimeExtension
