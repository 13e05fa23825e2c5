#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services of the presentation that outlive a battle.
class PresentationModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
