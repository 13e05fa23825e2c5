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

// The client's own picture of who stands where, so that a drag need not ask the simulation. Cells off the
// board are ignored.
class GridCellOccupancyCollection {
  public:
    explicit GridCellOccupancyCollection(const TallowSimCoreLib::Game::UnitDatabase& units)
        : _units(&units) {}

    void Reset() { _occupancies = {}; }
    // Without a puppet, for an occupant that has none yet.
    void SetOccupied(GridCell cell, UnitPuppet* puppet, bool unitAdded, bool occupied);
    void SetRestricted(const TallowSimCoreLib::Game::UnitGridCellArea& area);
    void RemovePuppet(const UnitPuppet& puppet);  // its cells stay occupied

    // Whether any cell of the area is.
    bool IsOccupied(const GridArea& area) const { return Any(area, &Occupancy::IsOccupied); }
    bool IsRestricted(const GridArea& area) const { return Any(area, &Occupancy::IsRestricted); }
    bool CanPlaceCellOccupier(const GridArea& area) const { return !IsOccupied(area) && !IsRestricted(area); }

    // The plant of the highest priority, or else who came last; never one that is stored.
    UnitPuppet* GetPuppet(GridCell cell) const;
    // The board as if that unit were lifted off it.
    void CopyExcluding(GridCellOccupancyCollection& copy, const UnitPuppet* exclude) const;

  private:
    struct Occupancy {
        bool IsOccupied = false, IsRestricted = false;
        std::vector<UnitPuppet*> Puppets;  // the top one last
    };
    using Row = std::array<Occupancy, TallowSimCoreLib::Game::BoardUtil::NumCols>;

    bool Any(const GridArea& area, bool Occupancy::*flag) const;
    bool StandsOver(const UnitPuppet& newcomer, const UnitPuppet& other) const;

    const TallowSimCoreLib::Game::UnitDatabase* _units;
    std::array<Row, TallowSimCoreLib::Game::BoardUtil::NumRows> _occupancies;
};

}  // namespace Tallow
