#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the steps of the boot that load the overrides and the game data from the server. This module
// needs the NamedValueModule and the NetworkModule.
class ConfigModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
