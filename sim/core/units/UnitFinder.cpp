#include "sim/core/units/UnitFinder.h"

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/values/Multitudes.h"

namespace TallowSimCoreLib::Game::UnitFinder {

namespace {

constexpr Matcher kTargetablePlants =
    AllOf<PlantComponent, UnitComponent>().NoneOf<AfterSpawnTargetableDelayComponent>();
constexpr Matcher kTargetableZombies =
    AllOf<ZombieComponent, UnitComponent>().NoneOf<AfterSpawnTargetableDelayComponent>();
constexpr Matcher kTargetablePlantsAndZombies =
    AllOf<UnitComponent>().NoneOf<AfterSpawnTargetableDelayComponent, ObstacleComponent>();
constexpr Matcher kTargetableFactionless =
    AllOf<UnitComponent>().NoneOf<PlantComponent, ZombieComponent, AfterSpawnTargetableDelayComponent>();

constexpr Matcher kDeadZombiesThatGenerateScore =
    AllOf<UnitComponent, DeadComponent, ZombieComponent, FighterComponent>()
        .NoneOf<GeneratesNoScoreComponent, BounceMovementComponent, ForcedToLaneMovementComponent>();

constexpr Matcher kNobody = AllOf<UnitComponent>().NoneOf<UnitComponent>();

}  // namespace

GameEntity* FindUnit(GameContext& context, InstanceId id) {
    GameEntity* entity = context.SimObjects.FindSimObject(id);
    return entity != nullptr && entity->Has<UnitComponent>() ? entity : nullptr;
}

GameEntity* FindPlant(GameContext& context, InstanceId id) {
    GameEntity* unit = FindUnit(context, id);
    return unit != nullptr && unit->Has<PlantComponent>() ? unit : nullptr;
}

Group& GetPlants(GameContext& context) { return context.GetGroup(AllOf<PlantComponent, UnitComponent>()); }
Group& GetZombies(GameContext& context) { return context.GetGroup(AllOf<ZombieComponent, UnitComponent>()); }
Group& GetAllUnits(GameContext& context) { return context.GetGroup(AllOf<UnitComponent>()); }

bool HasRoomForUnit(GameContext& context) { return GetAllUnits(context).Count() < kMostUnits; }

Group& GetTargetableEnemies(GameContext& context, const GameEntity& entity) {
    return GetAllUnitsInTargetingGroup(context, TARGET_TYPE_ENEMIES, entity);
}

Group& GetTargetableAllies(GameContext& context, const GameEntity& entity) {
    return GetAllUnitsInTargetingGroup(context, TARGET_TYPE_ALLIES, entity);
}

Group& GetDeadZombiesThatGenerateScore(GameContext& context) {
    return context.GetGroup(kDeadZombiesThatGenerateScore);
}

Group& GetBoardEdges(GameContext& context) { return context.GetGroup(AllOf<BoardEdgeComponent>()); }
Group& GetInclines(GameContext& context) { return context.GetGroup(AllOf<InclineComponent>()); }

GameEntity* FindNextInstantDefensePlant(GameContext& context) {
    return context.GetGroup(AllOf<InstantDefenseUnitComponent>()).SingleEntity();
}

const Matcher* GetTargetGroupMatcher(TargetType targeting, const GameEntity& unit) {
    const bool isPlant = unit.Has<PlantComponent>();
    switch (targeting) {
        case TARGET_TYPE_ENEMIES:
            return isPlant ? &kTargetableZombies : &kTargetablePlants;
        case TARGET_TYPE_ALLIES:
            return isPlant ? &kTargetablePlants : &kTargetableZombies;
        case TARGET_TYPE_PLANTS:
            return &kTargetablePlants;
        case TARGET_TYPE_ZOMBIES:
            return &kTargetableZombies;
        case TARGET_TYPE_PLANTS_AND_ZOMBIES:
            return &kTargetablePlantsAndZombies;
        case TARGET_TYPE_FACTIONLESS_UNITS:
            return &kTargetableFactionless;
        default:
            return nullptr;
    }
}

Group& GetAllUnitsInTargetingGroup(GameContext& context, TargetType targeting, const GameEntity& unit) {
    const Matcher* matcher = GetTargetGroupMatcher(targeting, unit);
    return context.GetGroup(matcher != nullptr ? *matcher : kNobody);
}

}  // namespace TallowSimCoreLib::Game::UnitFinder
