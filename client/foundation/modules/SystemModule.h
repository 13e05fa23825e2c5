#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The services that all of the client shares.
class SystemModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
