#pragma once

#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "sim/core/messaging/ScoreEvents.h"

namespace TallowSimCoreLib::Game {

// The scores for kills and bonuses, from the data of the battle.
class ScoringParameters {
  public:
    // Keeps a pointer to the definition, which must outlive this object.
    void SetData(const ScoringDefinition& definition);

    // The types of the battle's bonuses (ScoreBonusType), in the order in which BonusController calls them.
    std::vector<int32_t> ActiveBonuses;

    int32_t HerdingBonusPercentPerZombie = 0;
    int32_t ElementalBonusPercentMillePerZombie = 0;
    int32_t FirstStrikePercentHealthTrackAmount = 0, FirstStrikePercentScoreModifier = 0;
    int32_t LaneDefensePercentScoreModifier = 0;

    // The values of all other bonuses are only in the definition: Symmetry, EndOfLevel, EveryLoadoutUnitUsed,
    // PlantInEveryColumn and EnduranceBonus.
    const ScoringDefinition& Definition() const { return *_definition; }

    // Returns the multiplier for the column in which the zombie died.
    ScoreMultiplier CalculateMultiplierForZombie(int32_t columnIndex) const;

  private:
    const ScoringDefinition* _definition = nullptr;
};

}  // namespace TallowSimCoreLib::Game
