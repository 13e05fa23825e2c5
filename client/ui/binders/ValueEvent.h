#pragma once

#include <optional>

#include "engine/fields/EventList.h"

namespace Tallow {

// An event that is raised for the first value, and after that only when the value changes.
template <class T>
class ValueEvent : public Engine::EventList<T> {
  public:
    void SetValue(T value) {
        if (std::exchange(_value, value) != value) this->Raise(value);
    }

  private:
    std::optional<T> _value;
};

using BooleanValueEvent = ValueEvent<bool>;
using IntValueEvent = ValueEvent<int>;

}  // namespace Tallow
