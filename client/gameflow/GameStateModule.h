#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The game's state machine, and what lies between two of its states. Each state is bound by its feature.
class GameStateModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
