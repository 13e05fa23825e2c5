/*
 * Walks through the authored waves of a battle in order and builds the generated stage. Standard
 * and stall waves go through StageBuilder, which resolves spawn templates into single units and
 * notes the zombies used. Dynamic waves go to DynamicWaveGenerator, which gets the same stage and
 * returns a report for each. One random generator, seeded once per call, is shared by the dynamic
 * waves, so the draws for one wave affect the next.
 */
#include "sim/battlegen/BattleGenerator.h"

#include <algorithm>

#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace GroveNovaBattleGen {

namespace {

using StandardWave = WaveElementaryDefinition::StandardWaveDefinition;
using UnitSpawn = WaveElementaryDefinition::WaveUnitSpawnDefinition;

class StageBuilder {
  public:
    StageBuilder(const TallowSimCoreLib::Game::CombatData& data, BattleGeneratedStage& stage)
        : _data(data), _stage(stage) {}

    void AddStandardWave(const StandardWave& wave) {
        auto& generated = *_stage.MutableWaves()->Add()->MutableStandardWave();
        generated.SetSpawnTimeInMs(wave.SpawnTimeInMs());
        generated.SetIsHugeWave(wave.IsHugeWave());
        // All spawns of the wave share this group, which exists even if there are none.
        BattleGeneratedSpawnGroup& group = *generated.MutableSpawnGroups()->Add();
        for (const UnitSpawn& spawn : wave.UnitSpawns())
            AddSpawns(spawn, group);
    }

    void AddStallWave(const WaveElementaryDefinition::StallWaveDefinition& wave) {
        auto& generated = *_stage.MutableWaves()->Add()->MutableStallWave();
        generated.SetWaveHealthThresholdPercent(wave.WaveHealthThresholdPercent());
        generated.SetMaximumStallTime(wave.MaximumStallTime());
    }

  private:
    // The unit id wins over a template. For a template, the delay and lane of the spawn are the
    // base for each unit's offsets: delay 1000 and offset 250 give 1250. The drop table then comes
    // from the template's unit, not from the spawn.
    void AddSpawns(const UnitSpawn& spawn, BattleGeneratedSpawnGroup& group) {
        if (spawn.HasUnitId()) {
            AddSpawn(group, spawn.UnitId(), spawn.SpawnDelayInMs(), spawn.SpawnLaneIndex(),
                     spawn.DropTableId());
        } else if (spawn.HasTemplateId()) {
            const auto& spawnTemplate = _data.Tables().SpawnTemplates.Get(spawn.TemplateId());
            for (const SpawnTemplateUnitDefinition& unit : spawnTemplate.UnitSpawns())
                AddSpawn(group, unit.UnitId(), spawn.SpawnDelayInMs() + unit.SpawnDelayOffsetInMs(),
                         spawn.SpawnLaneIndex() + unit.SpawnLaneOffset(), unit.DropTableId());
        }
    }

    void AddSpawn(BattleGeneratedSpawnGroup& group, int32_t unitId, int32_t timeInMs, int32_t lane,
                  int32_t dropTableId) {
        // Keeps each id once, in the order of first use.
        if (std::ranges::find(_stage.UsedZombies(), unitId) == _stage.UsedZombies().end())
            _stage.MutableUsedZombies()->Add(unitId);

        BattleGeneratedSpawnData& spawn = *group.MutableSpawnData()->Add();
        spawn.SetUnitId(unitId);
        spawn.SetUnitLevel(1);
        // This is the delay alone; the spawn time of the wave is not added.
        spawn.SetSpawnTimeInMs(timeInMs);
        spawn.MutableSpawnLaneData()->MutableSpecific()->SetLaneIndex(lane);
        spawn.SetDropTableId(dropTableId);
    }

    const TallowSimCoreLib::Game::CombatData& _data;
    BattleGeneratedStage& _stage;
};

}  // namespace

// Relies on _data being declared before _dynamicWaves: data is already moved from when the second
// initializer runs, so that one reads the member.
BattleGenerator::BattleGenerator(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data)
    : _data(std::move(data)), _dynamicWaves(*_data) {}

BattleGeneratorResults BattleGenerator::GenerateStage(const BattleElementaryDefinition& battle,
                                                      const BattleGeneratorParameters& parameters) const {
    // A negative seed is sign-extended, so -1 becomes 2^64 - 1.
    TallowSimCoreLib::Game::MtRandom random(static_cast<uint64_t>(int64_t{parameters.Seed}));
    BattleGeneratorResults results;
    StageBuilder stage(*_data, results.StageData);
    for (const WaveElementaryDefinition& wave : battle.Waves()) {
        if (wave.HasStandardWave())
            stage.AddStandardWave(wave.StandardWave());
        else if (wave.HasStallWave())
            stage.AddStallWave(wave.StallWave());
        else if (wave.HasDynamicWave())
            results.Report.DynamicWaveReports.push_back(_dynamicWaves.CreateDynamicWave(
                wave.DynamicWave(), battle, parameters.TargetDifficulty, random, results.StageData));
    }
    return results;
}

}  // namespace GroveNovaBattleGen
