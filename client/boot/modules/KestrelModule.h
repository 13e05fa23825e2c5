#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services of the mobile SDK.
class KestrelModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
