#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The overrides and the game data that come from the server. It needs the NamedValueModule and the
// NetworkModule.
class ConfigModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
