#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for a battle's start, its HUD and its end.
class CombatHudModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
