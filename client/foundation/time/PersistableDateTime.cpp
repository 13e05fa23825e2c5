#include "client/foundation/time/PersistableDateTime.h"

#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeConversion.h"

namespace Tallow {

void PersistableDateTime::Set(DateTime time) {
    using namespace Brindle::DateTimeExtension;
    _value = time;
    _lastParsedValue = value = ToIsoDate(time) + "T" + To24HourShortString(time) + "Z";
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
