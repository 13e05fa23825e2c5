#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

enum class BootPoint {
    EarlyClient,  // the foundation stands, and no request has gone out
    AfterClientPhase,
    AfterPlayerPhase,
};

// Hears how far the boot has come. The development program binds one that starts its tools.
class DevelopmentInitializations : public Larkhill::Object {
  public:
    virtual void Reach(BootPoint) {}
};

}  // namespace Tallow
