/*
 * Gives projectile tests a board with one firing plant, and helpers to spawn units, shoot and
 * advance the simulation. The constructor ties one ability to one definition, and Shoot rewrites
 * the targeting in that definition before the factory builds a projectile. A test then calls Fly
 * once per tick and reads the outcome with PositionOf and TargetsOf.
 */
#pragma once

#include "sim/core/movement/MovementSystems.h"
#include "sim/core/projectiles/ProjectileCollisionSystem.h"
#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/projectiles/ProjectileHitSystems.h"
#include "sim/core/runtime/SimSystem_testing.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/SpawnPositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

// A plant in the middle lane shoots at zombies. All units are one tile wide and high.
class ProjectileTest : public UnitTest {
  protected:
    // These follow the order of the texts that the constructor passes to Define, so the plant has
    // to stay first.
    static constexpr int32_t kPlant = 0, kZombie = 1;

    ProjectileTest() {
        Define(
            {"Faction: PLANTS  UnitProperties { Plant {} }"
             "Hitbox { WidthInCentigrids: 100  HeightInCentigrids: 100  BreadthInCentigrids: 80 }"
             "ProjectileSpawnPoints { Position { X: 30  Y: 60 } }",
             "Faction: ZOMBIES  UnitProperties { Zombie {} }"
             "Hitbox { WidthInCentigrids: 100  HeightInCentigrids: 100  BreadthInCentigrids: 80 }"});
        plant = &SpawnAt(kPlant, 15000);
        _definition.MutableTargetDefinition()->SetTargeting(TARGET_TYPE_ENEMIES);
        _ability = &context.SimObjects.CreateSimObject();
        // The ability points to the member, so a targeting set later in Shoot reaches it without
        // another assignment.
        _ability->AbilityDefinition = &_definition;
        _ability->UnitEntity = plant;
    }

    GameEntity& SpawnAt(int32_t id, int32_t x, int32_t lane = 2) {
        // A lane is 10000 units wide, and the 5000 puts the unit in its middle: lane 2 gives Z
        // 25000.
        return Spawn({.Id = id, .Position = {x, 0, lane * 10000 + 5000}, .UseExactPosition = true});
    }

    // Fires a projectile. `actionType` is text: LinearProjectile { SpeedInCentigridsPerSec: 300 }.
    GameEntity& Shoot(const std::string& actionType, InstanceId target = InstanceId::InvalidId,
                      TargetType targeting = TARGET_TYPE_ENEMIES) {
        // Parsing clears the message first, so no field of an earlier shot is left over.
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(actionType, &_actionType));
        _definition.MutableTargetDefinition()->SetTargeting(targeting);
        return ProjectileFactory::CreateProjectile(context, *_ability, {}, _actionType, target);
    }

    // Moves the projectiles by one tick and finds their hits. The actions of the hits are not resolved.
    void Fly() {
        // The order matters: the old position is stored before the move, hits are searched for
        // after it, and SpawnPositionComponent is cleaned up only after that search.
        RunTick<PreviousPositionSystem, MovementSystem, ProjectileCollisionSystem,
                CleanupSystem<SpawnPositionComponent>, ProjectileActionSystem>(context);
    }

    static Position PositionOf(const GameEntity& entity) {
        return Position::FromComponent(entity.Get<PositionComponent>());
    }
    static std::vector<int32_t> TargetsOf(const GameEntity& projectile) {
        const auto& targets = projectile.Get<TargetsComponent>().Targets();
        return {targets.begin(), targets.end()};
    }

    GameEntity* plant;

  private:
    AbilityDefinition _definition;
    ActionTypeDefinition _actionType;
    GameEntity* _ability;
};

}  // namespace TallowSimCoreLib::Game
