#pragma once

#include <memory>

#include "sim/battlegen/DynamicWaveGenerator.h"

namespace GroveNovaBattleGen {

struct BattleGeneratorParameters {
    int32_t TargetDifficulty = 0;
    int32_t Seed = 0;
};

struct BattleGeneratorResults {
    BattleGeneratedStage StageData;
    BattleGeneratorReport Report;
};

// Turns the authored waves of a battle into the waves that the simulation plays. The same parameters give the
// same waves, on every machine.
class BattleGenerator {
  public:
    explicit BattleGenerator(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data);

    BattleGeneratorResults GenerateStage(const BattleElementaryDefinition& battle,
                                         const BattleGeneratorParameters& parameters) const;

  private:
    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> _data;
    DynamicWaveGenerator _dynamicWaves;
};

}  // namespace GroveNovaBattleGen
