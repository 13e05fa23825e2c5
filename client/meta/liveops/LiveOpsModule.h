#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the live-ops services: events and rewards, ads, interstitials, toasts and notifications.
class LiveOpsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
