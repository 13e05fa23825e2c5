#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

class BattleGeneratedStage;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

class UnitDatabase;

// Calculates the scores of zombies. Each level above the first adds levelPercent percent.
namespace ScoreCalculator {

int32_t CalculateZombieBaseScore(const UnitDefinition& zombie, int32_t level, int32_t levelPercent);

// Returns the sum of the scores of all zombies in the stage. Score bonuses are percentages of the total of
// all stages.
int32_t CalculateNominalTotalStageScore(const BattleGeneratedStage& stage, const UnitDatabase& units,
                                        int32_t levelPercent);

}  // namespace ScoreCalculator

}  // namespace TallowSimCoreLib::Game
