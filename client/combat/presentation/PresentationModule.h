#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// What of the presentation outlasts a battle.
class PresentationModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
