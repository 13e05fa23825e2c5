#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for the player's progress: the track, the player's level, features and checkpoints.
class ProgressionModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
