#pragma once

#include <array>
#include <vector>

#include "client/combat/board/PlantPlacementArea.h"
#include "client/combat/presentation/Names.h"
#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimCoreLib::Game {
class UnitDatabase;
}

namespace Tallow {

class UnitPuppet;

// The client's own record of which units stand on which cells, so that most drags need not ask the
// simulation. Cells off the board are ignored.
class GridCellOccupancyCollection {
  public:
    explicit GridCellOccupancyCollection(const TallowSimCoreLib::Game::UnitDatabase& units)
        : _units(&units) {}

    void Reset() { _occupancies = {}; }
    // puppet: null if the unit has none yet.
    void SetOccupied(GridCell cell, UnitPuppet* puppet, bool unitAdded, bool occupied);
    void SetRestricted(const TallowSimCoreLib::Game::UnitGridCellArea& area);
    void RemovePuppet(const UnitPuppet& puppet);  // its cells stay occupied until SetOccupied frees them

    // IsOccupied is true if at least one cell of the area is occupied, IsRestricted if at least one is
    // restricted.
    bool IsOccupied(const GridArea& area) const { return Any(area, &Occupancy::IsOccupied); }
    bool IsRestricted(const GridArea& area) const { return Any(area, &Occupancy::IsRestricted); }
    bool CanPlaceCellOccupier(const GridArea& area) const { return !IsOccupied(area) && !IsRestricted(area); }

    // Returns the plant with the highest priority or, if there is no plant, the unit that was added last.
    // Ignores units that are stored in another unit.
    UnitPuppet* GetPuppet(GridCell cell) const;
    // Copies this record into `copy`, but leaves out the unit `exclude`.
    void CopyExcluding(GridCellOccupancyCollection& copy, const UnitPuppet* exclude) const;

  private:
    struct Occupancy {
        bool IsOccupied = false, IsRestricted = false;
        std::vector<UnitPuppet*> Puppets;  // the topmost puppet is the last
    };
    using Row = std::array<Occupancy, TallowSimCoreLib::Game::BoardUtil::NumCols>;

    bool Any(const GridArea& area, bool Occupancy::* flag) const;
    bool StandsOver(const UnitPuppet& newcomer, const UnitPuppet& other) const;

    const TallowSimCoreLib::Game::UnitDatabase* _units;
    std::array<Row, TallowSimCoreLib::Game::BoardUtil::NumRows> _occupancies;
};

}  // namespace Tallow
