#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for plants and zombies outside of battles.
class UnitsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
