#include "sim/core/combat/DamageTypeModifierCalculator.h"

#include "sim/core/combat/DamageTypeDatabase.h"
#include "sim/core/runtime/MathUtil.h"

namespace TallowSimCoreLib::Game {

DamageTypeCalculationResult DamageTypeModifierCalculator::CalculateValue(GameContext& context, int32_t value,
                                                                         const GameEntity& source,
                                                                         const GameEntity& target) {
    const int32_t percent = context.DamageTypes.GetPercentModifier(source, target);
    return {MathUtil::MultiplyByIntPercent(value, percent), GetMatchup(percent)};
}

DamageTypeMatchup DamageTypeModifierCalculator::GetMatchup(GameContext& context, const GameEntity& source,
                                                           const GameEntity& target) {
    return GetMatchup(context.DamageTypes.GetPercentModifier(source, target));
}

}  // namespace TallowSimCoreLib::Game
