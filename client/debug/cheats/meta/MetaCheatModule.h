#pragma once

#include "client/debug/DebugInitializations.h"

namespace Tallow {

// The cheats outside battles.
class MetaCheatModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

}  // namespace Tallow
