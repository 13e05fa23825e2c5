#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for what a player owns: coins, boosts and lives.
class EconomyModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
