#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services that sell boosts for coins.
class BoostStoreModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
