#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/values/DamageTypeMatchup.h"

namespace TallowSimCoreLib::Game {

struct DamageTypeCalculationResult {
    int32_t Value = 0;
    DamageTypeMatchup Matchup = DamageTypeMatchup::Neutral;

    constexpr bool operator==(const DamageTypeCalculationResult&) const = default;
};

// Increases or reduces the value of an effect, depending on the damage types of its source and its target.
namespace DamageTypeModifierCalculator {

DamageTypeCalculationResult CalculateValue(GameContext& context, int32_t value, const GameEntity& source,
                                           const GameEntity& target);

DamageTypeMatchup GetMatchup(GameContext& context, const GameEntity& source, const GameEntity& target);

constexpr DamageTypeMatchup GetMatchup(int32_t percent) {
    return percent < 100   ? DamageTypeMatchup::Ineffective
           : percent > 100 ? DamageTypeMatchup::Effective
                           : DamageTypeMatchup::Neutral;
}

}  // namespace DamageTypeModifierCalculator

}  // namespace TallowSimCoreLib::Game
