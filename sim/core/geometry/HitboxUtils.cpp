#include "sim/core/geometry/HitboxUtils.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/GameEntity.h"
#include "sim/logging/TallowSimLog.h"
#include "simcore/components/HitboxComponent.proto.h"

namespace TallowSimCoreLib::Game::HitboxUtils {

namespace {

void UpdateShapeComponent(GameEntity& entity, HitboxShape shape) {
    if (shape == HITBOX_SHAPE_BOX)
        entity.RemoveIfPresent<RightTriangleHitboxComponent>();
    else if (HitboxShape_IsValid(shape))
        entity.Replace<RightTriangleHitboxComponent>().SetIsSlopeUpRightToLeft(
            shape == HITBOX_SHAPE_RIGHT_TRIANGLE_SLOPE_UP_RIGHT_TO_LEFT);
    else
        TallowSimLog::Error(SimLogCategory::GameSystems, "Invalid hitbox shape " + std::to_string(shape));
}

}  // namespace

void SetHitbox(GameEntity& entity, const HitboxDefinition& definition) {
    SetHitbox(entity, HitboxBounds::FromDefinition(definition), definition.Shape());
    entity.Set<IgnoresCollisionsComponent>(definition.IgnoresCollisions());
}

void SetHitbox(GameEntity& entity, const HitboxBounds& bounds, HitboxShape shape) {
    UpdateShapeComponent(entity, shape);
    bounds.CopyTo(entity.Replace<HitboxComponent>());
}

int32_t GetSpan(int32_t extent) {
    const int32_t span = MathUtil::FlooredDivision(extent, BoardUtil::WorldUnitsPerTile);
    return extent > 0 && extent % BoardUtil::WorldUnitsPerTile == 0 ? span - 1 : span;
}

int32_t GetRowSpan(const GameEntity& unit) {
    const auto& hitbox = unit.Get<HitboxComponent>();
    return GetSpan(hitbox.ZMax() - hitbox.ZMin());
}

int32_t GetColumnSpan(const GameEntity& unit) {
    const auto& hitbox = unit.Get<HitboxComponent>();
    return GetSpan(hitbox.XMax() - hitbox.XMin());
}

int32_t GetRowSpan(const UnitDefinition& unit) {
    return GetSpan(unit.Hitbox().BreadthInCentigrids() * BoardUtil::WorldUnitsPerCentiTile);
}

int32_t GetColumnSpan(const UnitDefinition& unit) {
    return GetSpan(unit.Hitbox().WidthInCentigrids() * BoardUtil::WorldUnitsPerCentiTile);
}

}  // namespace TallowSimCoreLib::Game::HitboxUtils
