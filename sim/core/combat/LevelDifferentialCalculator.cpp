/*
 * Scales damage and the strength of status effects by the difference in unit levels. Both public
 * variants differ only in the percentage table that they take from the context's parameters. The
 * level difference selects a percentage in that table, and the percentage is added to the value.
 */
#include "sim/core/combat/LevelDifferentialCalculator.h"

#include "sim/core/runtime/MathUtil.h"
#include "sim/core/targeting/FactionUtils.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

int32_t LevelDifferentialCalculator::CalculateWithDamageResistance(GameContext& context, int32_t value,
                                                                   const GameEntity& source,
                                                                   const GameEntity& target) {
    return CalculateModifiedValue(value, source, target, context.Parameters.DamageResistancePercentages);
}

int32_t LevelDifferentialCalculator::CalculateWithStatusEffectResistance(GameContext& context, int32_t value,
                                                                         const GameEntity& source,
                                                                         const GameEntity& target) {
    return CalculateModifiedValue(value, source, target,
                                  context.Parameters.StatusEffectResistancePercentages);
}

int32_t LevelDifferentialCalculator::CalculateModifiedValue(
    int32_t value, const GameEntity& source, const GameEntity& target,
    const LevelDifferentialPercentProvider& percents) {
    const int32_t percent = percents.GetResistancePercent(GetLevelDifference(source, target));
    const int32_t modified = value + MathUtil::MultiplyByIntPercent(value, percent);
    // The clamp keeps the sign when a reduction exceeds 100 percent. With -150 percent, 40 becomes
    // 40 - 60 = -20 and is raised to 0, and -40 becomes 20 and is lowered to 0.
    return value < 0 ? std::min(modified, 0) : std::max(modified, 0);
}

int32_t LevelDifferentialCalculator::GetLevelDifference(const GameEntity& source, const GameEntity& target) {
    // Units of one faction still go through the table, with the entry for difference 0.
    if (FactionUtils::AreSameFaction(source, target)) return 0;
    return source.Get<LevelsComponent>().UnitLevel() - target.Get<LevelsComponent>().UnitLevel();
}

}  // namespace TallowSimCoreLib::Game
