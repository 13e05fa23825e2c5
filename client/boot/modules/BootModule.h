#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the boot, its phases and their steps.
class BootModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
