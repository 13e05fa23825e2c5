#pragma once

#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "sim/core/messaging/ScoreEvents.h"

namespace TallowSimCoreLib::Game {

// The scores for kills and bonuses, from the data of the battle.
class ScoringParameters {
  public:
    void SetData(const ScoringDefinition& definition);  // pointed to, not copied

    std::vector<int32_t> ActiveBonuses;  // ScoreBonusTypes, in the order in which they are informed

    int32_t HerdingBonusPercentPerZombie = 0;
    int32_t ElementalBonusPercentMillePerZombie = 0;
    int32_t FirstStrikePercentHealthTrackAmount = 0, FirstStrikePercentScoreModifier = 0;
    int32_t LaneDefensePercentScoreModifier = 0;

    // Read the other bonuses from the definition: Symmetry, EndOfLevel, EveryLoadoutUnitUsed,
    // PlantInEveryColumn and EnduranceBonus.
    const ScoringDefinition& Definition() const { return *_definition; }

    // Returns the multiplier for the column in which the zombie died.
    ScoreMultiplier CalculateMultiplierForZombie(int32_t columnIndex) const;

  private:
    const ScoringDefinition* _definition = nullptr;
};

}  // namespace TallowSimCoreLib::Game
