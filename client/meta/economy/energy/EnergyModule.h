#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for the energy pools and for buying energy.
class EnergyModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
