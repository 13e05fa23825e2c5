#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Events and their rewards, the moments between screens, and toasts.
class LiveOpsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
