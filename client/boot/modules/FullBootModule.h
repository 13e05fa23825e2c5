#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the phases of the full boot (`--full`) in place of the shipped ones.
class FullBootModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
