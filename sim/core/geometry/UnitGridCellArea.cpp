#include "sim/core/geometry/UnitGridCellArea.h"

#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/HitboxUtils.h"
#include "sim/core/runtime/GameEntity.h"
#include "sim/core/values/Multitudes.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PredictedPositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Limits the size of an area, because a loop over all cells of an absurdly large one would take minutes.
UnitGridCellArea LimitSpan(UnitGridCellArea area) {
    const auto limit = [](int32_t& first, int32_t& last) {
        if (int64_t{last} - first <= kWidestArea) return;
        first = std::max(first, -kWidestArea / 2);
        last = std::min(last, kWidestArea / 2);
    };
    limit(area.Left, area.Right);
    limit(area.Bottom, area.Top);
    return area;
}

template <class Unit>
UnitGridCellArea FootprintOf(const Unit& unit, GridCell cell) {
    return LimitSpan({.Left = cell.Column,
                      .Right = cell.Column + HitboxUtils::GetColumnSpan(unit),
                      .Top = cell.Row + HitboxUtils::GetRowSpan(unit),
                      .Bottom = cell.Row});
}

}  // namespace

UnitGridCellArea UnitGridCellArea::CreateAreaFromPositions(Game::Position midpoint, int32_t leftPos,
                                                           int32_t rightPos, int32_t bottomPos,
                                                           int32_t topPos) {
    auto lastCellBefore = [](int32_t edge) {
        const int32_t cell = MathUtil::FlooredDivision(edge, BoardUtil::WorldUnitsPerTile);
        return edge % BoardUtil::WorldUnitsPerTile == 0 ? cell - 1 : cell;
    };
    return LimitSpan({.Left = BoardUtil::GetColumnFromPosition(leftPos),
                      .Right = lastCellBefore(rightPos),
                      .Top = lastCellBefore(topPos),
                      .Bottom = BoardUtil::GetLaneFromPosition(bottomPos),
                      .Position = midpoint});
}

UnitGridCellArea UnitGridCellArea::CreateAreaFromBounds(Game::Position position, const HitboxBounds& bounds) {
    return CreateAreaFromPositions(position, position.X + bounds.XMin, position.X + bounds.XMax,
                                   position.Z + bounds.ZMin, position.Z + bounds.ZMax);
}

UnitGridCellArea UnitGridCellArea::CreateAreaFromPosition(const GameEntity& unit, Game::Position position) {
    return CreateAreaFromBounds(position, HitboxBounds::FromComponent(unit.Get<HitboxComponent>()));
}

UnitGridCellArea UnitGridCellArea::CreateAreaFromUnit(const GameEntity& unit) {
    return CreateAreaFromPosition(unit, Game::Position::FromComponent(unit.Get<PositionComponent>()));
}

UnitGridCellArea UnitGridCellArea::CreateAreaFromUnitDefinition(const UnitDefinition& unit,
                                                                Game::Position position) {
    return CreateAreaFromBounds(position, HitboxBounds::FromDefinition(unit.Hitbox()));
}

UnitGridCellArea UnitGridCellArea::CreateAreaForSingleCell(Game::Position position) {
    const GridCell cell = BoardUtil::GetCellAt(position);
    return {
        .Left = cell.Column, .Right = cell.Column, .Top = cell.Row, .Bottom = cell.Row, .Position = position};
}

Game::Position UnitGridCellArea::GetLogicalPosition(const GameEntity& unit) {
    if (const auto* predicted = unit.Find<PredictedPositionComponent>())
        return Game::Position::FromComponent(*predicted);
    return Game::Position::FromComponent(unit.Get<PositionComponent>());
}

UnitGridCellArea UnitGridCellArea::CreateTrueLogicalAreaFromPosition(const GameEntity& unit,
                                                                     Game::Position position) {
    return unit.Has<HitboxComponent>() ? CreateAreaFromPosition(unit, position)
                                       : CreateAreaForSingleCell(position);
}

UnitGridCellArea UnitGridCellArea::CreateTrueLogicalAreaFromUnit(const GameEntity& unit) {
    return CreateTrueLogicalAreaFromPosition(unit, GetLogicalPosition(unit));
}

UnitGridCellArea UnitGridCellArea::CreateTrueLogicalAreaFromCell(const GameEntity& unit, GridCell cell) {
    const Game::Position centre = BoardUtil::GetPosition(cell);
    return unit.Has<HitboxComponent>() ? CreateCellAlignedArea(unit, centre)
                                       : CreateAreaForSingleCell(centre);
}

UnitGridCellArea UnitGridCellArea::CreateFootprint(const GameEntity& unit, GridCell cell) {
    return FootprintOf(unit, cell);
}

UnitGridCellArea UnitGridCellArea::CreateFootprint(const UnitDefinition& unit, GridCell cell) {
    return FootprintOf(unit, cell);
}

UnitGridCellArea UnitGridCellArea::CreateCellAlignedArea(const GameEntity& unit, Game::Position position) {
    UnitGridCellArea area = CreateFootprint(unit, BoardUtil::GetCellAt(position));
    const Game::Position lastCentre = BoardUtil::GetPosition({area.Top, area.Right});
    if (area.Breadth() > 0 && unit.Has<PlantComponent>()) position.X += (lastCentre.X - position.X) / 2;
    if (area.Depth() > 0) position.Z += (lastCentre.Z - position.Z) / 2;
    area.Position = position;
    return area;
}

UnitGridCellArea UnitGridCellArea::CreateFromTargetArea(const TargetArea& area, GridCell relativeTo) {
    const Game::Position corner =
        BoardUtil::ConvertToBoardPosition(area.PositionInCentigrids()) + BoardUtil::GetPosition(relativeTo);
    const Game::Position size = BoardUtil::ConvertToBoardPosition(area.SizeInCentigrids());
    return CreateAreaFromPositions(corner, corner.X, corner.X + size.X, corner.Z, corner.Z + size.Z);
}

}  // namespace TallowSimCoreLib::Game
