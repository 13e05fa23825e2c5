#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for what the server keeps for the player: items, currencies and upgrade offers.
class InventoryModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
