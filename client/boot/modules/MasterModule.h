#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// All modules of the client. Where two bind the same type, the later one decides; those that a module installs
// come after this whole list.
class MasterModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
