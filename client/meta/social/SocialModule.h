#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for clubs, their chat and their seed donations. Only the full boot (`--full`) starts
// them.
class SocialModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
