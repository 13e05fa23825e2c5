#include "sim/core/projectiles/ProjectileCollisionSystem.h"

#include <optional>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/MovementUtil.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/Orbits.h"
#include "sim/core/runtime/ListSorter.h"
#include "sim/core/targeting/TargetingImmunityUtil.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/CollidingComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// The space in which projectiles can fly. It reaches two tiles further to the right than the battle's bounds,
// so that zombies there can be hit, too.
constexpr Box kProjectileBounds = [] {
    Box bounds = BoardUtil::InBounds;
    bounds.XMax += 2 * BoardUtil::WorldUnitsPerTile;
    return bounds;
}();

bool IsInBounds(const GameEntity& projectile) {
    const auto& position = projectile.Get<PositionComponent>();
    return kProjectileBounds.Contains(position.X(), position.Y(), position.Z());
}

bool CanTouch(const GameEntity& projectile, const GameEntity& entity) {
    return !CollisionUtility::HasCollidedWith(projectile, entity.Id()) &&
           TargetingImmunityUtil::UnitIsTargetableBy(entity, projectile);
}

bool IsOnPath(const Line& path, const MovementBoxFactory::Body& body) {
    return body.Shape.Inersects(path) && (!body.IsSlope || body.Shape.SlopeSurfaceIntersects(path));
}

}  // namespace

void ProjectileCollisionSystem::Update() {
    _boxes.Reset();
    UpdatableSimSystem::Update();
}

void ProjectileCollisionSystem::Update(GameEntity& projectile) {
    const int32_t flags = projectile.Get<CollidableComponent>().CollisionFlags();
    if (flags & CollisionFlags::Enemies)
        CollideWith(projectile, UnitFinder::GetTargetableEnemies(context, projectile));
    if (flags & CollisionFlags::Allies)
        CollideWith(projectile, UnitFinder::GetTargetableAllies(context, projectile));
    if (flags & CollisionFlags::BoardEdges) CollideWith(projectile, UnitFinder::GetBoardEdges(context));

    const bool hitIncline = flags & CollisionFlags::Inclines && !_inclines.IsEmpty() &&
                            !FindCollisions(projectile, _inclines).empty();
    const bool isLost = !projectile.Has<CollidingComponent>() && !IsInBounds(projectile);
    if (hitIncline || isLost) projectile.Set<DeadComponent>();
}

void ProjectileCollisionSystem::CollideWith(GameEntity& projectile, Group& entities) {
    for (const Collision& collision : FindCollisions(projectile, entities))
        projectile.GetOrAdd<CollidingComponent>().MutableCollidingEntities()->Add(collision.Id);
}

// Returns the collisions, the nearest first. The distance is measured to the lowest corner of each shape.
const std::vector<ProjectileCollisionSystem::Collision>& ProjectileCollisionSystem::FindCollisions(
    const GameEntity& projectile, Group& entities) {
    _collisions.clear();
    const auto touch = [&](const MovementBoxFactory::Body& body) {
        if (!CanTouch(projectile, *body.Entity)) return;
        const Position position = Position::FromComponent(projectile.Get<PositionComponent>());
        _collisions.push_back({body.Entity->Id(), body.Shape.CalculateDistanceSquaredFromMin(position)});
    };

    const auto* orbiter = projectile.Find<OrbiterComponent>();
    if (orbiter != nullptr && orbiter->HitTargetsInRadius()) {
        for (const MovementBoxFactory::Body& body : _boxes.GetBodies(entities))
            if (!body.IsSlope &&
                ProjectileRadiusCollisionStrategy::IsProjectileCollidingWith(*orbiter, body.Shape))
                touch(body);
    } else {
        const Line path = MovementUtil::CreateMovementLine(projectile);
        for (const MovementBoxFactory::Body& body : _boxes.GetBodies(entities))
            if (IsOnPath(path, body)) touch(body);
    }
    ListSorter::Sort(_collisions, [](const Collision& a, const Collision& b) {
        return a.DistanceSquared <=> b.DistanceSquared;
    });
    return _collisions;
}

}  // namespace TallowSimCoreLib::Systems
