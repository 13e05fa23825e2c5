#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The backend's sign-in, as the player's identity.
class IdentityModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
