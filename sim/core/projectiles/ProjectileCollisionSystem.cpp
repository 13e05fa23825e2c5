#include "sim/core/projectiles/ProjectileCollisionSystem.h"

#include <optional>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/MovementUtil.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/runtime/ListSorter.h"
#include "sim/core/targeting/TargetingImmunityUtil.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/CollidingComponent.pb.h"
#include "simcore/components/PositionComponent.pb.h"
#include "simcore/components/ProjectileComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Systems {

namespace {

// Zombies can be shot before they enter the board.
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

// How far the projectile ended up from the entity's least corner, if it met it on its path.
std::optional<int64_t> GetDistanceIfHit(const Line& path, Position projectile, const GameEntity& entity) {
    if (entity.Has<RightTriangleHitboxComponent>()) {
        const RightTriangularPrism slope = MovementUtil::CreateTriangularPrismHitbox(entity);
        if (!slope.SlopeSurfaceIntersects(path)) return {};
        return slope.CalculateDistanceSquaredFromMin(projectile);
    }
    const Box box = MovementUtil::CreateUnitMovementBox(entity);
    if (!box.Inersects(path)) return {};
    return box.CalculateDistanceSquaredFromMin(projectile);
}

}  // namespace

void ProjectileCollisionSystem::Update(GameEntity& projectile) {
    const int32_t flags = projectile.Get<CollidableComponent>().CollisionFlags();
    if (flags & CollisionFlags::Enemies)
        CollideWith(projectile, UnitFinder::GetTargetableEnemies(context, projectile));
    if (flags & CollisionFlags::Allies)
        CollideWith(projectile, UnitFinder::GetTargetableAllies(context, projectile));
    if (flags & CollisionFlags::BoardEdges) CollideWith(projectile, UnitFinder::GetBoardEdges(context));

    const bool hitIncline = flags & CollisionFlags::Inclines &&
                            !FindCollisions(projectile, UnitFinder::GetInclines(context)).empty();
    const bool isLost = !projectile.Has<CollidingComponent>() && !IsInBounds(projectile);
    if (hitIncline || isLost) projectile.Set<DeadComponent>();
}

void ProjectileCollisionSystem::CollideWith(GameEntity& projectile, Group& entities) {
    for (const Collision& collision : FindCollisions(projectile, entities))
        projectile.GetOrAdd<CollidingComponent>().MutableCollidingEntities()->Add(collision.Id);
}

// The nearest first.
const std::vector<ProjectileCollisionSystem::Collision>& ProjectileCollisionSystem::FindCollisions(
    const GameEntity& projectile, Group& entities) {
    const Line path = MovementUtil::CreateMovementLine(projectile);
    const Position position = Position::FromComponent(projectile.Get<PositionComponent>());
    _collisions.clear();
    for (const GameEntity& entity : entities) {
        const std::optional<int64_t> distanceSquared = GetDistanceIfHit(path, position, entity);
        if (distanceSquared && CanTouch(projectile, entity))
            _collisions.push_back({entity.Id(), *distanceSquared});
    }
    ListSorter::Sort(_collisions, [](const Collision& a, const Collision& b) {
        return a.DistanceSquared <=> b.DistanceSquared;
    });
    return _collisions;
}

}  // namespace TallowSimCoreLib::Systems
