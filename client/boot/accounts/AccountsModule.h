#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The SDK's identity service, the accounts that can be linked to it, and their conflicts.
class AccountsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
