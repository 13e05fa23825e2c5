#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Links that lead to screens.
class DeeplinkModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
