#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services of the store. Only the full boot (`--full`) starts them.
class StoreModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
