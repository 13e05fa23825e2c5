#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services that lead out of the game: web links, the support site, and reports about players.
class SupportModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
