#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the services for the age gate, for consent and for bans.
class ComplianceModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
