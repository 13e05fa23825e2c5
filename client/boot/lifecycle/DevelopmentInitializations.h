#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

enum class BootPoint {
    EarlyClient,  // the basic services run, but no request has been sent
    AfterClientPhase,
    AfterPlayerPhase,
};

// Each boot calls Reach at each BootPoint. The development program binds a class that starts its tools then.
class DevelopmentInitializations : public Larkhill::Object {
  public:
    virtual void Reach(BootPoint) {}
};

}  // namespace Tallow
