#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// How far the player has come: the track, the player's level, features and checkpoints.
class ProgressionModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
