#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

class BattleGeneratedStage;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

class UnitDatabase;

// The levelPercent is what each level above the first adds.
namespace ScoreCalculator {

int32_t CalculateZombieBaseScore(const UnitDefinition& zombie, int32_t level, int32_t levelPercent);

// What all zombies of the stage are worth; bonuses are shares of it.
int32_t CalculateNominalTotalStageScore(const BattleGeneratedStage& stage, const UnitDatabase& units,
                                        int32_t levelPercent);

}  // namespace ScoreCalculator

}  // namespace TallowSimCoreLib::Game
