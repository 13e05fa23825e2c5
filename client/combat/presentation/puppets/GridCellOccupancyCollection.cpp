#include "client/combat/presentation/puppets/GridCellOccupancyCollection.h"

#include <algorithm>

#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/units/UnitDatabase.h"

namespace Tallow {

using TallowSimCoreLib::Game::UnitGridCellArea;
using TallowSimCoreLib::Game::BoardUtil::IsGridCellOnBoard;

void GridCellOccupancyCollection::SetOccupied(GridCell cell, UnitPuppet* puppet, bool unitAdded,
                                              bool occupied) {
    if (!IsGridCellOnBoard(cell)) return;
    Occupancy& occupancy = _occupancies[cell.Row][cell.Column];
    occupancy.IsOccupied = occupied;
    if (!puppet) return;

    std::vector<UnitPuppet*>& puppets = occupancy.Puppets;
    if (unitAdded) {
        auto firstAbove =
            std::ranges::find_if(puppets, [&](UnitPuppet* other) { return !StandsOver(*puppet, *other); });
        puppets.insert(firstAbove, puppet);
    } else if (auto found = std::ranges::find(puppets, puppet); found != puppets.end()) {
        puppets.erase(found);
    }
}

bool GridCellOccupancyCollection::StandsOver(const UnitPuppet& newcomer, const UnitPuppet& other) const {
    if (!other.IsPlantUnit()) return true;
    auto priorityOf = [this](const UnitPuppet& plant) {
        return _units->GetUnitDefinition(plant.UnitId).UnitProperties().Plant().TargetPriority();
    };
    return newcomer.IsPlantUnit() && priorityOf(newcomer) >= priorityOf(other);
}

void GridCellOccupancyCollection::SetRestricted(const UnitGridCellArea& area) {
    for (GridCell cell : area)
        if (IsGridCellOnBoard(cell)) _occupancies[cell.Row][cell.Column].IsRestricted = true;
}

void GridCellOccupancyCollection::RemovePuppet(const UnitPuppet& puppet) {
    for (Row& row : _occupancies)
        for (Occupancy& occupancy : row)
            std::erase(occupancy.Puppets, &puppet);
}

bool GridCellOccupancyCollection::Any(const GridArea& area, bool Occupancy::* flag) const {
    for (GridCell cell : UnitGridCellArea{area.Left, area.Right, area.Top, area.Bottom})
        if (IsGridCellOnBoard(cell) && _occupancies[cell.Row][cell.Column].*flag) return true;
    return false;
}

UnitPuppet* GridCellOccupancyCollection::GetPuppet(GridCell cell) const {
    if (!IsGridCellOnBoard(cell)) return nullptr;
    const std::vector<UnitPuppet*>& puppets = _occupancies[cell.Row][cell.Column].Puppets;
    auto top =
        std::find_if(puppets.rbegin(), puppets.rend(), [](UnitPuppet* puppet) { return !puppet->IsStored; });
    return top == puppets.rend() ? nullptr : *top;
}

void GridCellOccupancyCollection::CopyExcluding(GridCellOccupancyCollection& copy,
                                                const UnitPuppet* exclude) const {
    copy = *this;
    for (Row& row : copy._occupancies)
        for (Occupancy& occupancy : row)
            if (std::erase(occupancy.Puppets, exclude) > 0 && occupancy.Puppets.empty())
                occupancy.IsOccupied = false;
}

}  // namespace Tallow
