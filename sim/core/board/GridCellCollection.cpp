#include "sim/core/board/GridCellCollection.h"

#include <algorithm>

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/GridCellComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/ScoringComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Finds the occupant in the list. For a reservation, also compares IsPlant, because all reservations have the
// same id.
auto FindOccupant(std::vector<CellOccupant>& occupants, CellOccupant occupant) {
    return std::ranges::find_if(occupants, [occupant](CellOccupant other) {
        return other.InstanceId == occupant.InstanceId &&
               (other.InstanceId != InstanceId::InvalidId || other.IsPlant == occupant.IsPlant);
    });
}

bool AnyIsPlant(const std::vector<CellOccupant>& occupants, bool isPlant) {
    return std::ranges::any_of(occupants, [isPlant](CellOccupant o) { return o.IsPlant == isPlant; });
}

}  // namespace

void GridCellCollection::CreateAllCells() {
    for (int32_t row = 0; row < BoardUtil::NumRows; ++row)
        for (int32_t column = 0; column < BoardUtil::NumCols; ++column) {
            const GridCell cell = {row, column};
            const Position centre = BoardUtil::GetPosition(cell);
            GameEntity& entity = _context.SimObjects.CreateSimObject();

            auto& position = entity.Add<PositionComponent>();
            centre.CopyTo(position);
            position.SetTopLaneBounds(row);
            position.SetBottomLaneBounds(row);
            centre.CopyTo(entity.Add<PreviousPositionComponent>());

            auto& gridCell = entity.Add<GridCellComponent>();
            gridCell.SetRowIndex(row);
            gridCell.SetColumnIndex(column);
            entity.Set<VacantComponent>();

            At(cell).CellEntity = &entity;
        }
}

GameEntity* GridCellCollection::FindGridCellEntity(GridCell cell) const {
    return BoardUtil::IsGridCellOnBoard(cell) ? At(cell).CellEntity : nullptr;
}

const std::vector<CellOccupant>& GridCellCollection::GetOccupantIdsAt(GridCell cell) const {
    return At(cell).CellOccupants;
}

InstanceId GridCellCollection::AddOccupant(GridCell cell, CellOccupant occupant) {
    if (!BoardUtil::IsGridCellOnBoard(cell)) return InstanceId::InvalidId;
    auto& [entity, occupants] = At(cell);
    if (FindOccupant(occupants, occupant) != occupants.end()) return InstanceId::InvalidId;

    const auto reserved = FindOccupant(occupants, {InstanceId::InvalidId, occupant.IsPlant});
    if (reserved != occupants.end()) occupants.erase(reserved);
    occupants.push_back(occupant);

    entity->Set<VacantComponent>(false);
    auto& occupied = entity->GetOrAdd<OccupiedComponent>();
    if (occupant.IsPlant)
        occupied.SetIsPlantOccupied(true);
    else
        occupied.SetIsZombieOrNoFactionOccupied(true);
    occupied.SetLastOccupancyChangedTick(_context.CurrentTick());

    OnOccupancyChanged(cell, occupant, true);
    return entity->Id();
}

void GridCellCollection::RemoveOccupant(GridCell cell, CellOccupant occupant) {
    if (!BoardUtil::IsGridCellOnBoard(cell)) return;
    auto& [entity, occupants] = At(cell);
    const auto found = FindOccupant(occupants, occupant);
    if (found == occupants.end()) return;
    occupants.erase(found);

    if (occupants.empty()) {
        entity->Set<VacantComponent>();
        entity->Remove<OccupiedComponent>();
    } else {
        auto& occupied = entity->Get<OccupiedComponent>();
        occupied.SetIsPlantOccupied(AnyIsPlant(occupants, true));
        occupied.SetIsZombieOrNoFactionOccupied(AnyIsPlant(occupants, false));
    }
    OnOccupancyChanged(cell, occupant, false);
}

void GridCellCollection::OnOccupancyChanged(GridCell cell, CellOccupant occupant, bool wasAdded) {
    _context.Unique<ScoringComponent>().SetShouldCheckMovedUnits(true);
    _context.Output.Dispatch(
        CellOccupancyChangedEventArgs{occupant.InstanceId, cell, wasAdded, !At(cell).CellOccupants.empty()});
}

}  // namespace TallowSimCoreLib::Game
