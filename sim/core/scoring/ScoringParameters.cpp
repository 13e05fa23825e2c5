/*
 * Turns a ScoringDefinition into values the scoring code can use. SetData copies some bonus values
 * into fields and keeps a pointer to the definition. CalculateMultiplierForZombie reads the column
 * bonuses through that pointer, so SetData must be called first.
 */
#include "sim/core/scoring/ScoringParameters.h"

#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimCoreLib::Game {

namespace {

// The definition counts columns from 1 and columnIndex from 0, so index 0 finds column 1. If a
// column is listed twice, the first entry counts.
int32_t GetColumnBonusPercent(const ColumnBonusDefinitions& bonus, int32_t columnIndex) {
    for (const ColumnBonusDefinition& column : bonus.Multipliers())
        if (column.Column() == columnIndex + 1) return column.MultiplierPercent();
    return 0;
}

}  // namespace

void ScoringParameters::SetData(const ScoringDefinition& definition) {
    _definition = &definition;
    // If a bonus has no definition, its values are 1. If its definition is empty, they are 0.
    HerdingBonusPercentPerZombie = definition.HasZombiesKilledInLane()
                                       ? definition.ZombiesKilledInLane().PercentScoreModifierPerZombie()
                                       : 1;
    ElementalBonusPercentMillePerZombie =
        definition.HasElementalBonus() ? definition.ElementalBonus().PercentMilleScoreModifierPerZombie() : 1;
    FirstStrikePercentHealthTrackAmount =
        definition.HasFirstStrike() ? definition.FirstStrike().PercentHealthTrackAmount() : 1;
    FirstStrikePercentScoreModifier =
        definition.HasFirstStrike() ? definition.FirstStrike().PercentScoreModifier() : 1;
    LaneDefensePercentScoreModifier =
        definition.HasLaneDefense() ? definition.LaneDefense().PercentScoreModifier() : 1;
}

// Percentages are added, not multiplied: 50 for a column and 200 for the far right give 250.
// Bonuses of other types add nothing here.
ScoreMultiplier ScoringParameters::CalculateMultiplierForZombie(int32_t columnIndex) const {
    ScoreMultiplier sum;
    for (const ScoringBonusDefinitionWrapper& wrapper : _definition->Bonuses()) {
        const ScoringBonusDefinition& bonus = wrapper.Bonus();
        // The far-right bonus applies from NumCols on, which is the first index beyond the last
        // column.
        if (bonus.HasColumnBonus())
            sum.ColumnBonusPercent += GetColumnBonusPercent(bonus.ColumnBonus(), columnIndex);
        else if (bonus.HasFarRightBonus() && columnIndex >= BoardUtil::NumCols)
            sum.ColumnBonusPercent += bonus.FarRightBonus().MultiplierPercent();
    }
    return sum;
}

}  // namespace TallowSimCoreLib::Game
