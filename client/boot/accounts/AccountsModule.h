#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for the player's identity, for accounts that can be linked, and for account conflicts.
class AccountsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
