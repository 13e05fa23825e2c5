#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// What the network and the overrides need of the screens: the sign of a lost network, and the prompt to
// restart.
class NetworkStatusModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
