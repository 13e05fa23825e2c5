#pragma once

#include <array>
#include <vector>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/InstanceId.h"

namespace TallowSimCoreLib::Game {

class GameContext;
class GameEntity;

// A unit that occupies a cell, or a reservation for a unit that is not there yet. A reservation has
// InvalidId.
struct CellOccupant {
    Game::InstanceId InstanceId;
    bool IsPlant = false;

    constexpr bool operator==(const CellOccupant&) const = default;
};

// The cells of the board. Each cell has an entity and a list of its occupants. This class accepts any number
// of occupants on a cell. Other code decides how many are allowed.
class GridCellCollection {
  public:
    explicit GridCellCollection(GameContext& context) : _context(context) {}

    void CreateAllCells();

    GameEntity* FindGridCellEntity(GridCell cell) const;  // null if the cell is off the board
    const std::vector<CellOccupant>& GetOccupantIdsAt(GridCell cell) const;  // oldest first

    // Adds an occupant. If the cell has a reservation of the same kind (for a plant, or for another unit),
    // the occupant replaces the reservation. Returns the id of the cell's entity. Returns InvalidId if
    // nothing has changed, because the cell is off the board or the unit occupies it already.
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
