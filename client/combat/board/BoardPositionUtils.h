#pragma once

#include "client/combat/definition/SimTypes.h"
#include "engine/math/Vector3.h"
#include "sim/core/geometry/BoardUtil.h"

// Conversions between the simulation's integer positions and the world.
namespace Tallow::BoardPositionUtils {

inline constexpr Engine::Vector3 BoardBottomLeftWorldPosition{-5, 0, -4};
inline constexpr Engine::Vector3 BoardTopRightWorldPosition{4, 0, 2.75f};
inline constexpr Engine::Vector3 BoardWorldSize = BoardTopRightWorldPosition - BoardBottomLeftWorldPosition;
inline constexpr float SimToWorldUnitsX = BoardWorldSize.x / Sim::BoardUtil::Breadth;
inline constexpr float SimToWorldUnitsZ = BoardWorldSize.z / Sim::BoardUtil::Depth;
inline constexpr float SimToWorldUnitsY = SimToWorldUnitsZ;
inline constexpr float DistanceThreshold = 1;  // how near to a sun or a pickup a touch must be to take it

Engine::Vector3 SimToWorldPosition(Sim::Position position);
Sim::Position WorldToSimPosition(Engine::Vector3 world);  // returns a position on the ground

Engine::Vector3 GridCellToWorldPosition(GridCell cell);  // returns the cell's centre
GridCell WorldPositonToGridCell(Engine::Vector3 world);
Engine::Vector3 AlignToGridCellCenterWorldPosition(Engine::Vector3 world);

bool IsWorldPositionOnBoard(Engine::Vector3 world);
bool IsWorldPositionWithinRows(Engine::Vector3 world);

}  // namespace Tallow::BoardPositionUtils
