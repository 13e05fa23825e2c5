#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Boosts for coins.
class BoostStoreModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
