#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the sign for a lost network, and the prompt to restart the game. Code outside of the UI needs them.
class NetworkStatusModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
