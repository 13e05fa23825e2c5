#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Battles: their game state, and all that it keeps from one to the next.
class CombatModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
