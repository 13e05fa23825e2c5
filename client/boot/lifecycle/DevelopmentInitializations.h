#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

enum class BootPoint {
    EarlyClient,  // the basic services run, but no request has been sent
    AfterClientPhase,
    AfterPlayerPhase,
};

// Called at each point of the boot. The development program binds a class that starts its tools there.
class DevelopmentInitializations : public Larkhill::Object {
  public:
    virtual void Reach(BootPoint) {}
};

}  // namespace Tallow
