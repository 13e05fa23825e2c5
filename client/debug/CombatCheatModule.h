#pragma once

#include "client/debug/DebugInitializations.h"

namespace Tallow {

// Binds a battle's cheats, the sandbox and the previews.
class CombatCheatModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

}  // namespace Tallow
