#include "sim/core/waves/WaveSpawner.h"

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/UnitsInLaneCounter.h"
#include "sim/core/waves/WaveTables.h"
#include "simcore/components/DropsItemsOnDeathComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

int32_t WrapLaneToBoard(int32_t lane) {
    constexpr int32_t kLanes = BoardUtil::NumRows;
    return (lane % kLanes + kLanes) % kLanes;
}

int32_t FindLaneWithUnitCount(GameContext& context,
                              const BattleGeneratedSpawnLaneData::UnitCountLaneData& rule) {
    UnitsInLaneCounter counter;
    Group& units = rule.UnitType() == LANE_SELECTION_UNIT_TYPE_PLANTS ? UnitFinder::GetPlants(context)
                                                                      : UnitFinder::GetZombies(context);
    // Don't count the plant that guards the house. It waits behind the middle lane, out of sight.
    for (GameEntity& unit : units)
        if (!unit.Has<InstantDefenseUnitComponent>()) counter.AddUnit(unit);
    return WrapLaneToBoard(counter.GetLaneWithTopSortedCount(rule.SortType(), context.Rng) +
                           rule.LaneOffset());
}

int32_t FindLaneWithTagCount(GameContext& context,
                             const BattleGeneratedSpawnLaneData::UnitTagCountLaneData& rule) {
    UnitsInLaneCounter counter;
    for (GameEntity& unit : UnitFinder::GetAllUnits(context))
        if (context.LaneSelectionTagDatabase.UnitHasTag(unit.Get<UnitComponent>().UnitId(), rule.TagId()))
            counter.AddUnit(unit);
    return WrapLaneToBoard(counter.GetLaneWithTopSortedCount(rule.SortType(), context.Rng) +
                           rule.LaneOffset());
}

int32_t ChooseLane(GameContext& context, const BattleGeneratedSpawnLaneData& rule) {
    if (rule.HasUnitTagCount()) return FindLaneWithTagCount(context, rule.UnitTagCount());
    if (rule.HasUnitCount()) return FindLaneWithUnitCount(context, rule.UnitCount());
    return rule.Specific().LaneIndex();
}

GameEntity& SpawnUnit(GameContext& context, const BattleGeneratedSpawnData& spawn) {
    const Position position =
        WaveSpawner::GetSpawnPosition(context, ChooseLane(context, spawn.SpawnLaneData()));

    GameEntity& unit = UnitSpawner::SpawnUnitWithoutCellOccupancy(
        context,
        {.Id = spawn.UnitId(),
         .Progression = UnitProgression::FromLevel(spawn.UnitLevel()),
         .Position = position,
         .DropTableId = spawn.DropTableId()},
        TallowSimTime::ConvertMsToTicks(spawn.SpawnTimeInMs()));
    if (!unit.Has<BossComponent>()) unit.Set<WaveUnitComponent>();
    if (context.DropTableDatabase.FindDropTable(spawn.DropTableId()) != nullptr)
        unit.GetOrAdd<DropsItemsOnDeathComponent>().SetDropTableId(spawn.DropTableId());
    return unit;
}

}  // namespace

Position WaveSpawner::GetSpawnPosition(GameContext& context, int32_t lane) {
    Position position = BoardUtil::GetPosition({lane, BoardUtil::NumCols});
    position.X = BoardUtil::Breadth + context.Parameters.ZombieSpawnOffset;
    return position;
}

int32_t WaveSpawner::SpawnUnits(GameContext& context, const BattleGeneratedWave& wave) {
    int32_t health = 0;
    for (const BattleGeneratedSpawnGroup& group : wave.StandardWave().SpawnGroups())
        for (const BattleGeneratedSpawnData& spawn : group.SpawnData())
            health += StatExtensions::GetCurrentStatValue(SpawnUnit(context, spawn), HEALTH_STAT);
    return health;
}

}  // namespace TallowSimCoreLib::Game
