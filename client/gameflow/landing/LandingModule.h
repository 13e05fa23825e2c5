#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the hub and the list of levels.
class LandingModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
