#include "client/combat/board/BoardPositionUtils.h"

namespace Tallow::BoardPositionUtils {

using Engine::Vector3;

Vector3 SimToWorldPosition(Sim::Position position) {
    const Vector3 units(static_cast<float>(position.X), static_cast<float>(position.Y),
                        static_cast<float>(position.Z));
    return units * Vector3(SimToWorldUnitsX, SimToWorldUnitsY, SimToWorldUnitsZ) +
           BoardBottomLeftWorldPosition;
}

Sim::Position WorldToSimPosition(Vector3 world) {
    const Vector3 offset = world - BoardBottomLeftWorldPosition;
    return {Sim::MathUtil::Truncate(offset.x / BoardWorldSize.x * Sim::BoardUtil::Breadth), 0,
            Sim::MathUtil::Truncate(offset.z / BoardWorldSize.z * Sim::BoardUtil::Depth)};
}

Vector3 GridCellToWorldPosition(GridCell cell) {
    return SimToWorldPosition(Sim::BoardUtil::GetPosition(cell));
}

GridCell WorldPositonToGridCell(Vector3 world) {
    return Sim::BoardUtil::GetCellAt(WorldToSimPosition(world));
}

Vector3 AlignToGridCellCenterWorldPosition(Vector3 world) {
    return GridCellToWorldPosition(WorldPositonToGridCell(world));
}

bool IsWorldPositionOnBoard(Vector3 world) {
    return Sim::BoardUtil::IsGridCellOnBoard(WorldPositonToGridCell(world));
}

bool IsWorldPositionWithinRows(Vector3 world) {
    return Sim::BoardUtil::IsRowOnBoard(WorldPositonToGridCell(world));
}

}  // namespace Tallow::BoardPositionUtils
