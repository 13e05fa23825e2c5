#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

// How much there is of what battles make in large numbers: a battle that leaks shows it here.
struct SimDiagnostics {
    int32_t ActiveStatModifierCount = 0;
    int32_t ActiveAbilityEntryCount = 0;

    static SimDiagnostics Of(GameContext& context);
};

}  // namespace TallowSimCoreLib::Game
