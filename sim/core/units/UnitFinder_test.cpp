#include "sim/core/units/UnitFinder.h"

#include <gtest/gtest.h>

#include "sim/core/runtime/GameContext.h"
#include "simcore/components/AfterSpawnTargetableDelayComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(UnitFinder, FindsTheUnitsThatATargetingCanSelect) {
    GameContext context;
    GameEntity *plant = &context.CreateEntity(), *zombie = &context.CreateEntity(),
               *obstacle = &context.CreateEntity(), *newZombie = &context.CreateEntity();
    for (GameEntity* unit : {plant, zombie, obstacle, newZombie})
        unit->Add<UnitComponent>();
    plant->Set<PlantComponent>();
    zombie->Set<ZombieComponent>();
    obstacle->Set<ObstacleComponent>();
    newZombie->Set<ZombieComponent>();
    newZombie->Add<AfterSpawnTargetableDelayComponent>();

    struct {
        TargetType Targeting;
        std::vector<GameEntity*> ForPlant, ForObstacle;
    } const cases[] = {
        {TARGET_TYPE_ENEMIES, {zombie}, {plant}},
        {TARGET_TYPE_ALLIES, {plant}, {zombie}},
        {TARGET_TYPE_PLANTS, {plant}, {plant}},
        {TARGET_TYPE_ZOMBIES, {zombie}, {zombie}},
        {TARGET_TYPE_PLANTS_AND_ZOMBIES, {plant, zombie}, {plant, zombie}},
        {TARGET_TYPE_FACTIONLESS_UNITS, {obstacle}, {obstacle}},
        {TARGET_TYPE_SELF, {}, {}},
    };
    auto find = [&](TargetType targeting, const GameEntity& unit) {
        std::vector<GameEntity*> found;
        for (GameEntity& entity : UnitFinder::GetAllUnitsInTargetingGroup(context, targeting, unit))
            found.push_back(&entity);
        return found;
    };
    for (const auto& [targeting, forPlant, forObstacle] : cases) {
        EXPECT_EQ(find(targeting, *plant), forPlant) << TargetType_Name(targeting);
        EXPECT_EQ(find(targeting, *obstacle), forObstacle) << TargetType_Name(targeting);
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
