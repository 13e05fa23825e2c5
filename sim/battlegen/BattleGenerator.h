#pragma once

#include <memory>

#include "combat/schemas/shared/BattleGeneratedData.pb.h"
#include "sim/database/CombatData.h"

namespace GroveNovaBattleGen {

struct BattleGeneratorParameters {
    int32_t TargetDifficulty = 0;
    int32_t Seed = 0;
};

struct BattleGeneratorResults {
    BattleGeneratedStage StageData;
};

// Turns the authored waves of a battle into those that the simulation plays.
class BattleGenerator {
  public:
    explicit BattleGenerator(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data);

    BattleGeneratorResults GenerateStage(const BattleElementaryDefinition& battle,
                                         const BattleGeneratorParameters& parameters);

  private:
    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> _data;
};

}  // namespace GroveNovaBattleGen
