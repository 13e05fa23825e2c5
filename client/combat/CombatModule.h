#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the game state of battles, and the services that outlive a battle.
class CombatModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
