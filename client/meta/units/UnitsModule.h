#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// What is known of plants and sleepwalkers outside a battle.
class UnitsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
