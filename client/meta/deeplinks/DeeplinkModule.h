#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for deeplinks, which are links to the game's own screens.
class DeeplinkModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
