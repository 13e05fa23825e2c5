#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

// Remembers whether this boot has shown the age gate.
class BootModel final : public Larkhill::Object {
  public:
    bool DidShowAgeGate() const { return _didShowAgeGate; }
    void MarkAgeGateShown() { _didShowAgeGate = true; }

  private:
    bool _didShowAgeGate = false;
};

}  // namespace Tallow
