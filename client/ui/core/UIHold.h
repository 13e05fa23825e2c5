#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

// A claim on something that is shared, such as the input blocker, a scrim or a hidden layer. The claim ends
// when the hold is released, replaced or destroyed.
class [[nodiscard]] UIHold {
  public:
    UIHold() = default;
    explicit UIHold(Larkhill::Callback<> giveBack) : _giveBack(std::move(giveBack)) {}
    UIHold(UIHold&&) = default;
    UIHold& operator=(UIHold other) {
        std::swap(_giveBack, other._giveBack);
        return *this;
    }
    ~UIHold() { Release(); }

    void Release() { _giveBack(); }
    explicit operator bool() const { return static_cast<bool>(_giveBack); }

  private:
    Larkhill::Callback<> _giveBack;
};

}  // namespace Tallow
