#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// All modules of the client. If two bind the same type, the later one decides; modules that another module
// installs come after this whole list.
class MasterModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
