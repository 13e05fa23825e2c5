#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the backend's sign-in as the source of the player's identity.
class IdentityModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
