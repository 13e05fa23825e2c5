#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// How far the player has come: the track, and the player's level.
class ProgressionModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
