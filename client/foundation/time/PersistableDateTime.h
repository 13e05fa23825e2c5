#pragma once

#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// A moment that is stored as a text. A text that is put in from outside is read by the next Get; one that is
// no time leaves the moment as it was.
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
