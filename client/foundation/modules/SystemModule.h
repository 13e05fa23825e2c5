#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services that all parts of the client use.
class SystemModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
