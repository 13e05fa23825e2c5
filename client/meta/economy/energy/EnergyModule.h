#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The pools of energy, and their purchase.
class EnergyModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
