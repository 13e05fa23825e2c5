#pragma once

#include "client/debug/DebugInitializations.h"

namespace Tallow {

// Binds the cheats that work outside battles.
class MetaCheatModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

}  // namespace Tallow
