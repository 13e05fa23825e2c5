#include "sim/battlegen/DynamicWaveGenerator.h"

#include <algorithm>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/battlegen/DynamicWaveSolution.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/MathUtil.h"

namespace GroveNovaBattleGen {

using namespace TallowSimCoreLib::Game;

namespace {

using SpawnTemplate = DynamicWaveSpawnTemplateDefinition;

// The units of a template are spawned in lanes relative to a base lane. Returns a random base lane with which
// all these units stay on the board.
int32_t DrawBaseLane(const SpawnTemplate& spawnTemplate, MtRandom& random) {
    int32_t lowest = 0;
    int32_t highest = BoardUtil::NumRows - 1;
    for (const DynamicWaveUnitSpawnDefinition& spawn : spawnTemplate.UnitSpawns()) {
        lowest = std::max(lowest, -spawn.SpawnLaneOffset());
        highest = std::min(highest, BoardUtil::NumRows - 1 - spawn.SpawnLaneOffset());
    }
    return random.Next(lowest, highest + 1);
}

void SetLane(const LaneSelectionDefinition& selection, int32_t baseLane, int32_t offset,
             BattleGeneratedSpawnLaneData& lane) {
    if (selection.HasUnitCount()) {
        auto& count = *lane.MutableUnitCount();
        count.SetUnitType(selection.UnitCount().UnitType());
        count.SetSortType(selection.UnitCount().SortType());
        count.SetLaneOffset(offset);
    } else if (selection.HasUnitTagCount()) {
        auto& count = *lane.MutableUnitTagCount();
        count.SetTagId(selection.UnitTagCount().TagId());
        count.SetSortType(selection.UnitTagCount().SortType());
        count.SetLaneOffset(offset);
    } else {
        if (selection.HasSpecific()) baseLane = selection.Specific().LaneIndex();
        lane.MutableSpecific()->SetLaneIndex(baseLane + offset);
    }
}

}  // namespace

DynamicWaveGenerator::DynamicWaveGenerator(const CombatData& data) : _data(data), _templates(data) {}

DynamicWaveGeneratorReport DynamicWaveGenerator::CreateDynamicWave(const DynamicWave& wave,
                                                                   const BattleElementaryDefinition& battle,
                                                                   int32_t targetDifficulty, MtRandom& random,
                                                                   BattleGeneratedStage& stage) const {
    const WaveBudget budget{
        .Difficulty = MathUtil::MultiplyByIntPercent(targetDifficulty,
                                                     wave.DifficultyValueBonusMultiplierPercent() + 100) +
                      wave.DifficultyValueOffset(),
        .DurationInMs = wave.DurationInMs()};
    const DynamicWaveSolution solution = DynamicWaveSolution::Choose(
        FindTemplates(wave, battle), budget, _data.Database().DynamicDifficultyConfig(), random);

    DynamicWaveGeneratorReport report{.StartTimeInMs = wave.StartTimeInMs(),
                                      .TargetDurationInMs = budget.DurationInMs,
                                      .OutputDurationInMs = solution.TotalDurationInMs,
                                      .TargetDifficulty = budget.Difficulty,
                                      .OutputDifficulty = solution.TotalDifficulty,
                                      .TemplateIds = {}};
    int32_t startTimeInMs = wave.StartTimeInMs();
    for (const SpawnTemplate* spawnTemplate : solution.SelectedTemplates) {
        AddWave(*spawnTemplate, battle, startTimeInMs, random, stage);
        startTimeInMs += spawnTemplate->DurationInMs();
        report.TemplateIds.push_back(spawnTemplate->Id());
    }
    return report;
}

// Returns the templates of the wave's group. Leaves out a template if the battle's zombie pool has no unit
// for one of its spawns.
std::vector<const SpawnTemplate*> DynamicWaveGenerator::FindTemplates(
    const DynamicWave& wave, const BattleElementaryDefinition& battle) const {
    std::vector<const SpawnTemplate*> templates =
        _templates.GetAllTemplatesInGroup(wave.TemplateGroupId()).ReadOnlyList();
    std::erase_if(templates, [&](const SpawnTemplate* spawnTemplate) {
        return std::ranges::any_of(
            spawnTemplate->UnitSpawns(),
            [&](const DynamicWaveUnitSpawnDefinition& spawn) { return GetUnits(spawn, battle).empty(); });
    });
    return templates;
}

// Returns the units that the spawn's tag lists, but only those in the battle's zombie pool. A unit that the
// tag lists twice is returned twice, and so it is picked twice as often.
std::vector<int32_t> DynamicWaveGenerator::GetUnits(const DynamicWaveUnitSpawnDefinition& spawn,
                                                    const BattleElementaryDefinition& battle) const {
    const auto& pool = battle.DynamicWaveZombiePool();
    std::vector<int32_t> units;
    for (int32_t unitId : _data.Tables().DynamicWaveSpawnTags.Get(spawn.DynamicSpawnTagId()).UnitIds())
        if (std::ranges::find(pool, unitId) != pool.end()) units.push_back(unitId);
    return units;
}

void DynamicWaveGenerator::AddWave(const SpawnTemplate& spawnTemplate,
                                   const BattleElementaryDefinition& battle, int32_t startTimeInMs,
                                   MtRandom& random, BattleGeneratedStage& stage) const {
    auto& wave = *stage.MutableWaves()->Add()->MutableStandardWave();
    wave.SetSpawnTimeInMs(startTimeInMs);
    BattleGeneratedSpawnGroup& group = *wave.MutableSpawnGroups()->Add();

    // Always draws a random number for the lane and one for each unit, even if there is only one choice. If a
    // draw were left out, the same seed would give other waves.
    const int32_t baseLane = DrawBaseLane(spawnTemplate, random);
    for (const DynamicWaveUnitSpawnDefinition& spawn : spawnTemplate.UnitSpawns()) {
        const std::vector<int32_t> units = GetUnits(spawn, battle);
        BattleGeneratedSpawnData& generated = *group.MutableSpawnData()->Add();
        generated.SetUnitId(units[random.Next(0, static_cast<int32_t>(units.size()))]);
        generated.SetSpawnTimeInMs(spawn.SpawnDelayOffsetInMs());
        SetLane(spawnTemplate.LaneSelection(), baseLane, spawn.SpawnLaneOffset(),
                *generated.MutableSpawnLaneData());
        generated.SetDropTableId(spawn.DropTableId());
    }
}

}  // namespace GroveNovaBattleGen
