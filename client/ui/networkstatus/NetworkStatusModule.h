#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the service that shows a sign while the network is lost, and the prompt to restart the game. Code
// outside of the UI uses both.
class NetworkStatusModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
