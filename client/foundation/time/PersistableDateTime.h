#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// A point in time that is stored as text. If `value` is changed from outside, the next Get parses it. If
// `value` is not a valid time, Get returns the old time.
class PersistableDateTime {
  public:
    PersistableDateTime() = default;
    explicit PersistableDateTime(DateTime time) { Set(time); }

    void Set(DateTime time);
    DateTime Get();

    std::string value;  // "2026-01-05T12:00:00Z", the same in every culture

  private:
    DateTime _value;
    std::string _lastParsedValue;
};

}  // namespace Tallow
