#pragma once

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/BattleGeneratorReport.h"
#include "sim/battlegen/DynamicSpawnTemplateStaticDataProvider.h"
#include "sim/core/runtime/MtRandom.h"

namespace GroveNovaBattleGen {

// Fills the dynamic waves of battles with zombies. In the data, a dynamic wave has no zombies yet, only a
// time span, a difficulty and a group of templates. The data must outlive this object.
class DynamicWaveGenerator {
  public:
    using DynamicWave = WaveElementaryDefinition::DynamicWaveDefinition;

    explicit DynamicWaveGenerator(const TallowSimCoreLib::Game::CombatData& data);

    // Chooses templates for the dynamic wave, and adds one wave to the stage for each template. Adds no wave
    // if no template fits.
    DynamicWaveGeneratorReport CreateDynamicWave(const DynamicWave& wave,
                                                 const BattleElementaryDefinition& battle,
                                                 int32_t targetDifficulty,
                                                 TallowSimCoreLib::Game::MtRandom& random,
                                                 BattleGeneratedStage& stage) const;

  private:
    using SpawnTemplate = DynamicWaveSpawnTemplateDefinition;

    std::vector<const SpawnTemplate*> FindTemplates(const DynamicWave& wave,
                                                    const BattleElementaryDefinition& battle) const;
    std::vector<int32_t> GetUnits(const DynamicWaveUnitSpawnDefinition& spawn,
                                  const BattleElementaryDefinition& battle) const;
    void AddWave(const SpawnTemplate& spawnTemplate, const BattleElementaryDefinition& battle,
                 int32_t startTimeInMs, TallowSimCoreLib::Game::MtRandom& random,
                 BattleGeneratedStage& stage) const;

    const TallowSimCoreLib::Game::CombatData& _data;
    DynamicSpawnTemplateStaticDataProvider _templates;
};

}  // namespace GroveNovaBattleGen
