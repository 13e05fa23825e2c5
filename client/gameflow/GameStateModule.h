#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the game's state machine, the AirLock and the loading screen. Each feature binds its own game states.
class GameStateModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
