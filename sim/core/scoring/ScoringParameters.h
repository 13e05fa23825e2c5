#pragma once

#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "sim/core/messaging/ScoreEvents.h"

namespace TallowSimCoreLib::Game {

// What kills and bonuses are worth, as the battle's data says.
class ScoringParameters {
  public:
    void SetData(const ScoringDefinition& definition);  // pointed to, not copied

    std::vector<int32_t> ActiveBonuses;  // ScoreBonusTypes, in the order in which they are asked

    int32_t HerdingBonusPercentPerZombie = 0;
    int32_t ElementalBonusPercentMillePerZombie = 0;
    int32_t FirstStrikePercentHealthTrackAmount = 0, FirstStrikePercentScoreModifier = 0;
    int32_t LaneDefensePercentScoreModifier = 0;

    // The others as they are: Symmetry, EndOfLevel, EveryLoadoutUnitUsed, PlantInEveryColumn and
    // EnduranceBonus.
    const ScoringDefinition& Definition() const { return *_definition; }

    // By the column in which the zombie died.
    ScoreMultiplier CalculateMultiplierForZombie(int32_t columnIndex) const;

  private:
    const ScoringDefinition* _definition = nullptr;
};

}  // namespace TallowSimCoreLib::Game
