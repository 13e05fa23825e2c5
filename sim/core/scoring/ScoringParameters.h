#pragma once

#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "sim/core/messaging/ScoreEvents.h"

namespace TallowSimCoreLib::Game {

// Stores how much the kills and the bonuses in this battle are worth.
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

    // The definition has the values of all bonuses. For Symmetry, EndOfLevel, EveryLoadoutUnitUsed,
    // PlantInEveryColumn and EnduranceBonus, read the values here, because these bonuses have no fields
    // above.
    const ScoringDefinition& Definition() const { return *_definition; }

    // Returns the multiplier for the column in which the zombie died.
    ScoreMultiplier CalculateMultiplierForZombie(int32_t columnIndex) const;

  private:
    const ScoringDefinition* _definition = nullptr;
};

}  // namespace TallowSimCoreLib::Game
