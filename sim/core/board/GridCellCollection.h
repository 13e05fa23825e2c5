#pragma once

#include <array>
#include <vector>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameContext;
class GameEntity;

// Who stands on a cell. A place that is kept for a unit to come has no id yet.
struct CellOccupant {
    Game::InstanceId InstanceId;
    bool IsPlant = false;

    constexpr bool operator==(const CellOccupant&) const = default;
};

// The cells of the board: an entity for each, and who occupies it. How many share a cell is up to others.
class GridCellCollection {
  public:
    explicit GridCellCollection(GameContext& context) : _context(context) {}

    void CreateAllCells();

    GameEntity* FindGridCellEntity(GridCell cell) const;                     // null off the board
    const std::vector<CellOccupant>& GetOccupantIdsAt(GridCell cell) const;  // oldest first

    // A newcomer takes the place that is kept for its kind. Returns the id of the cell's entity, or InvalidId
    // if nothing has changed: off the board, and for one who is there already.
    InstanceId AddOccupant(GridCell cell, CellOccupant occupant);
    void RemoveOccupant(GridCell cell, CellOccupant occupant);

  private:
    struct GridCellOccupancy {
        GameEntity* CellEntity = nullptr;
        std::vector<CellOccupant> CellOccupants;
    };

    GridCellOccupancy& At(GridCell cell) { return _cells[cell.Row][cell.Column]; }
    const GridCellOccupancy& At(GridCell cell) const { return _cells[cell.Row][cell.Column]; }
    void OnOccupancyChanged(GridCell cell, CellOccupant occupant, bool wasAdded);

    GameContext& _context;
    std::array<std::array<GridCellOccupancy, BoardUtil::NumCols>, BoardUtil::NumRows> _cells;
};

}  // namespace TallowSimCoreLib::Game
