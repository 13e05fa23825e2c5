#pragma once

#include "client/ui/core/Listeners.h"

namespace Tallow {

// A truth value that other components can combine and observe.
class IBooleanValue {
  public:
    Listeners<> ValueChanged;

    virtual ~IBooleanValue() = default;
    bool Value() const { return _value; }

  protected:
    void SetValue(bool value) {
        if (std::exchange(_value, value) != value) ValueChanged();
    }

  private:
    bool _value = false;
};

}  // namespace Tallow
