#include "client/combat/board/PlantPlacementArea.h"

#include <algorithm>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/HitboxUtils.h"

namespace Tallow {

Engine::Vector3 GridArea::MidPoint() const {
    return Lerp(BoardPositionUtils::GridCellToWorldPosition({Bottom, Left}),
                BoardPositionUtils::GridCellToWorldPosition({Top, Right}), 0.5f);
}

void PlantPlacementArea::SetUnitId(int32_t unitId) { SetUnit(_definitionData.GetUnit(unitId)); }

void PlantPlacementArea::SetUnit(const UnitDefinition& unit) {
    _rowSpan = Sim::HitboxUtils::GetRowSpan(unit);
    _columnSpan = Sim::HitboxUtils::GetColumnSpan(unit);
}

GridArea PlantPlacementArea::GetGridArea(Engine::Vector3 world) const {
    const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(world);
    const int32_t right = std::min(std::max(0, cell.Column) + _columnSpan, Sim::BoardUtil::NumCols - 1);
    const int32_t top = std::min(std::max(0, cell.Row) + _rowSpan, Sim::BoardUtil::NumRows - 1);
    return {std::max(0, right - _columnSpan), right, top, std::max(0, top - _rowSpan)};
}

}  // namespace Tallow
