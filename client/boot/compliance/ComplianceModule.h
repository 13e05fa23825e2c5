#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Age, consent and bans.
class ComplianceModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
