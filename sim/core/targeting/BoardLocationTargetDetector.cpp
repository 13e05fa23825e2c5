/*
 * Finds board cells that an ability can target. The strategy first selects candidate cells from
 * the whole board by what stands on them. Each area of the target pattern is then turned into a
 * rectangle, placed relative to the source or to the board's origin, and the candidates inside it
 * are offered to a callback. The two public functions share this search: one collects the cells,
 * the other stops at the first.
 */
#include "sim/core/targeting/BoardLocationTargetDetector.h"

#include <algorithm>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/targeting/TargetDetector.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using Strategy = TargetingStrategyDefinition::BoardLocationStrategy;
using CellList = GridCellModel::CellList;

// Turns a group into the same list type that the occupancy queries return.
CellList ListCells(Group& group) {
    CellList cells;
    for (GameEntity& cell : group)
        cells.push_back(&cell);
    return cells;
}

// These lists cover the whole board. The limit to the target area comes later, when SearchCells
// tests the rectangles.
CellList FindCellsInstead(GridCellModel& cells, SpawnFallbackBehaviourType fallback) {
    switch (fallback) {
        case FALLBACK_PICK_RANDOM_FROM_TARGET_AREA:
            return ListCells(cells.Cells());
        case FALLBACK_PICK_RANDOM_EMPTY_CELL_FROM_TARGET_AREA:
            return cells.EmptyCells();
        default:
            return {};
    }
}

CellList FindPossibleCells(GridCellModel& cells, const Strategy& strategy) {
    CellList found;
    switch (strategy.TargetType()) {
        case SPAWN_TARGET_CELLS_WITH_PLANTS:
            found = cells.CellsOccupiedByOnlyPlants();
            break;
        case SPAWN_TARGET_CELLS_WITH_PLANTS_OR_VACANT:
            found = cells.CellsOccupiedByOnlyPlantsOrVacant();
            break;
        case SPAWN_TARGET_CELLS_WITH_ZOMBIES:
            found = cells.CellsOccupiedByZombies();
            break;
        case SPAWN_TARGET_VACANT_CELL:
            // Returns at once, so the fallback is not used if no cell is vacant.
            return ListCells(cells.VacantCells());
        default:
            return ListCells(cells.Cells());
    }
    // The fallback applies if no cell on the whole board matches, not if just the target area has
    // none.
    return found.empty() ? FindCellsInstead(cells, strategy.FallbackBehaviour()) : found;
}

// If a range begins below 0 or ends beyond `end`, moves it back inside. Cuts off what does not fit.
void ShiftIn(int32_t& min, int32_t& max, int32_t end) {
    // Keeps the length: -2 to 3 becomes 0 to 5.
    if (min < 0) {
        max -= min;
        min = 0;
    }
    // Runs second, so it also cuts a range that the first step pushed past the end. With an end of
    // 10, 8 to 13 becomes 5 to 10, while -2 to 9 first becomes 0 to 11 and then 0 to 10.
    if (max > end) {
        min = std::max(0, min - (max - end));
        max = end;
    }
}

Rect GetRect(const TargetArea& area, const GameEntity& source, const Strategy& strategy) {
    Position position = Position::FromComponent(source.Get<PositionComponent>());
    DirectionType orientation = source.Get<OrientationComponent>().Value();
    // Rows and columns are handled separately, so an area can follow the source in one direction
    // and be fixed to the board in the other.
    if (strategy.RowLocality() == TARGET_RELATIVE_TO_BOARD_ORIGIN) position.Z = 0;
    if (strategy.ColumnLocality() == TARGET_RELATIVE_TO_BOARD_ORIGIN) {
        position.X = 0;
        // A fixed column must not depend on which way the source faces.
        orientation = DIRECTION_TYPE_RIGHT;
    }

    Rect rect = TargetDetector::GetAttackRect(area, position, orientation);
    if (strategy.ShiftOutOfRowBoundsLocatonsIn()) ShiftIn(rect.ZMin, rect.ZMax, BoardUtil::Depth);
    if (strategy.ShiftOutOfColumnBoundsLocationsIn()) ShiftIn(rect.XMin, rect.XMax, BoardUtil::Breadth);
    return rect;
}

// Searches the target areas. Returns the first cell for which `accepts` returns true, or null.
template <class Accept>
const GameEntity* SearchCells(GameContext& context, const GameEntity& source,
                              const TargetingDefinition& targeting, Accept accepts) {
    const Strategy& strategy = targeting.TargetingStrategy().BoardLocation();
    // The candidates do not depend on the area, so they are collected once for all areas.
    const CellList cells = FindPossibleCells(context.GridCells, strategy);
    // The order of the areas decides first, then the order of the cells. A cell in two overlapping
    // areas is offered twice unless the search has ended.
    for (const TargetArea& area :
         context.TargetPatternDatabase.GetPattern(strategy.TargetPatternId()).TargetAreas()) {
        const Rect rect = GetRect(area, source, strategy);
        for (const GameEntity* cell : cells) {
            const auto& position = cell->Get<PositionComponent>();
            // The callback sees only cells whose position is inside the rectangle.
            if (rect.Contains(position.X(), position.Z()) && accepts(*cell)) return cell;
        }
    }
    return nullptr;
}

}  // namespace

void BoardLocationTargetDetector::AddCells(GameContext& context, TargetIds& targets, const GameEntity& source,
                                           const TargetingDefinition& targeting) {
    SearchCells(context, source, targeting, [&](const GameEntity& cell) {
        targets.Add(cell.Id());
        // Returning false keeps the search going, so that every matching cell is added.
        return false;
    });
}

const GameEntity* BoardLocationTargetDetector::GetFirstTargetableCell(GameContext& context,
                                                                      const GameEntity& source,
                                                                      const TargetingDefinition& targeting) {
    // Accepts the first cell offered. The result is null if no candidate lies in any area, so
    // callers must check it.
    return SearchCells(context, source, targeting, [](const GameEntity&) { return true; });
}

}  // namespace TallowSimCoreLib::Game
