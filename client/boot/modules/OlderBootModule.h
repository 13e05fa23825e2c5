#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Puts the phases of the older boot in the place of the shipped ones.
class OlderBootModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
