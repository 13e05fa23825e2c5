#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The modules of the client. If two of them bind the same type, the later binding is used. Modules that
// another module installs come after this whole list.
class MasterModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
