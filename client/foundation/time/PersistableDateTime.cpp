#include "client/foundation/time/PersistableDateTime.h"

#include <fmt/core.h>

#include "client/foundation/time/TimeConversion.h"

namespace Tallow {

void PersistableDateTime::Set(DateTime time) {
    const DateTime::Parts parts = time.ToParts();
    _value = time;
    _lastParsedValue = value = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}Z", parts.Year, parts.Month,
                                           parts.Day, parts.Hour, parts.Minute, parts.Second);
}

DateTime PersistableDateTime::Get() {
    if (value == _lastParsedValue) return _value;
    if (std::optional<DateTime> parsed = TimeConversion::TryParseUtc(value)) {
        _value = *parsed;
        _lastParsedValue = value;
    }
    return _value;
}

}  // namespace Tallow
