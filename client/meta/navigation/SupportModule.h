#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The ways out of the game: web links, the support site, reports.
class SupportModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
