#pragma once

#include <vector>

#include "sim/core/movement/MovementBoxFactory.h"
#include "sim/core/runtime/SimSystem.h"
#include "sim/core/units/UnitFinder.h"

namespace TallowSimCoreLib::Systems {

// Finds what each projectile touched on its way through this tick. Ends projectiles that hit an incline or
// leave the board.
class ProjectileCollisionSystem final : public UpdatableSimSystem {
  public:
    explicit ProjectileCollisionSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<ProjectileComponent, CollidableComponent>()),
          _inclines(UnitFinder::GetInclines(context)) {}

    void Update() override;
    void Update(GameEntity& projectile) override;

  private:
    struct Collision {
        InstanceId Id;
        int64_t DistanceSquared;
    };

    void CollideWith(GameEntity& projectile, Group& entities);
    const std::vector<Collision>& FindCollisions(const GameEntity& projectile, Group& entities);

    Group& _inclines;
    MovementBoxFactory _boxes;
    std::vector<Collision> _collisions;
};

}  // namespace TallowSimCoreLib::Systems
