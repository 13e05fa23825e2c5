/*
 * Builds the shapes that collision checks need from an entity's position, its earlier position and
 * its hitbox. The path is first treated as a box between two points; the public functions then
 * turn it into a line or widen it by the hitbox. Slopes are the exception and use just the current
 * position.
 */
#include "sim/core/movement/MovementUtil.h"

#include <algorithm>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/SpawnPositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// A spawn position wins over the previous position for as long as the entity has one. Without it,
// the entity must have a PreviousPositionComponent.
Position GetPreviousPosition(const GameEntity& entity) {
    const auto* spawnPosition = entity.Find<SpawnPositionComponent>();
    return spawnPosition != nullptr ? Position::FromComponent(*spawnPosition)
                                    : Position::FromComponent(entity.Get<PreviousPositionComponent>());
}

// Sorts both ends on each axis, so the direction of travel is lost but the minimum is never above
// the maximum.
Box CreateMovementBox(const GameEntity& entity) {
    const Position from = GetPreviousPosition(entity);
    const Position to = Position::FromComponent(entity.Get<PositionComponent>());
    return {.XMin = std::min(from.X, to.X),
            .YMin = std::min(from.Y, to.Y),
            .XMax = std::max(from.X, to.X),
            .YMax = std::max(from.Y, to.Y),
            .ZMin = std::min(from.Z, to.Z),
            .ZMax = std::max(from.Z, to.Z)};
}

}  // namespace

Line MovementUtil::CreateMovementLine(const GameEntity& entity) { return CreateMovementBox(entity).ToLine(); }

Line MovementUtil::CreateMovementLineClampedToFloor(const GameEntity& entity) {
    Box box = CreateMovementBox(entity);
    // Both ends are raised, so a path that lies wholly below the floor becomes flat at floor
    // height instead of turning upside down.
    box.YMin = std::max(box.YMin, BoardUtil::FloorHeight);
    box.YMax = std::max(box.YMax, BoardUtil::FloorHeight);
    return box.ToLine();
}

Box MovementUtil::CreateUnitMovementBox(const GameEntity& entity) {
    Box box = CreateMovementBox(entity);
    const auto& hitbox = entity.Get<HitboxComponent>();
    // Hitbox edges are offsets from the position. A move from X 50000 to 49667 with edges at -1000
    // and 1000 covers 48667 to 51000.
    box.XMin += hitbox.XMin();
    box.XMax += hitbox.XMax();
    box.YMax += hitbox.YMax();  // YMin stays at the unit's foot, even if its hitbox reaches deeper
    box.ZMin += hitbox.ZMin();
    box.ZMax += hitbox.ZMax();
    return box;
}

// The entity must have a RightTriangleHitboxComponent. Unlike the box above, this one does include
// the lower edge of the hitbox.
RightTriangularPrism MovementUtil::CreateTriangularPrismHitbox(const GameEntity& entity) {
    const auto& position = entity.Get<PositionComponent>();
    const auto& hitbox = entity.Get<HitboxComponent>();
    return {{.XMin = position.X() + hitbox.XMin(),
             .YMin = position.Y() + hitbox.YMin(),
             .XMax = position.X() + hitbox.XMax(),
             .YMax = position.Y() + hitbox.YMax(),
             .ZMin = position.Z() + hitbox.ZMin(),
             .ZMax = position.Z() + hitbox.ZMax()},
            entity.Get<RightTriangleHitboxComponent>().IsSlopeUpRightToLeft()};
}

}  // namespace TallowSimCoreLib::Game
