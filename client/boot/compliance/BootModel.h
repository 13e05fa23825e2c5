#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

// What one boot remembers of its own course.
class BootModel final : public Larkhill::Object {
  public:
    bool DidShowAgeGate() const { return _didShowAgeGate; }
    void MarkAgeGateShown() { _didShowAgeGate = true; }

  private:
    bool _didShowAgeGate = false;
};

}  // namespace Tallow
