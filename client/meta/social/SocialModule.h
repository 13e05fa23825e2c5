#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Clubs, their chat and their seeds. Only the older boot starts them.
class SocialModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
