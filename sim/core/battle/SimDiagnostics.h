#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// Counts objects that battles create in large numbers. If a battle leaks, these numbers keep growing.
struct SimDiagnostics {
    int32_t ActiveStatModifierCount = 0;
    int32_t ActiveAbilityEntryCount = 0;

    static SimDiagnostics Of(GameContext& context);
};

}  // namespace TallowSimCoreLib::Game
