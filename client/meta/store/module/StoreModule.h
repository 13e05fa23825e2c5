#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// All services of the store. Only the older boot starts them.
class StoreModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
