/*
 * Pays plant food for the way the plants stand on the board. Each check first looks in the scoring
 * records for an earlier payment, then examines the board, and on success adds the plant food,
 * writes the records and sends an event. The records are the only memory of a payment, so a bonus
 * stays paid after its plants are gone. The symmetry check looks at the occupants of the cells,
 * while the other two go through the group of placed plants.
 */
#include "sim/core/bonuses/LayoutBonuses.h"

#include <algorithm>
#include <array>
#include <vector>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellCollection.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/scoring/ScoreModel.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game::LayoutBonuses {

namespace {

constexpr Matcher kPlacedPlants =
    AllOf<PlantComponent, UnitComponent>().NoneOf<ObstacleComponent, StoredComponent>();

// Returns a unit id for each plant in the cell, so the result can hold several ids, or none.
// Occupants that are not plants, and stored plants, are left out.
std::vector<int32_t> GetPlantKindsAt(GameContext& context, GridCell cell) {
    std::vector<int32_t> unitIds;
    for (CellOccupant occupant : context.GridCells.GetOccupantIdsAt(cell)) {
        const GameEntity* plant = UnitFinder::FindPlant(context, occupant.InstanceId);
        if (plant != nullptr && !plant->Has<StoredComponent>())
            unitIds.push_back(plant->Get<UnitComponent>().UnitId());
    }
    return unitIds;
}

// True if each row above the middle row has a plant of the same kind as the mirrored row below. The middle
// row is compared with itself, so any plant is enough there.
bool HasSymmetry(GameContext& context, int32_t column) {
    // With five rows this compares row 0 with 4, row 1 with 3, and row 2 with itself.
    for (int32_t row = 0; row <= BoardUtil::MiddleRowIndex; ++row) {
        const std::vector<int32_t> here = GetPlantKindsAt(context, {row, column});
        const std::vector<int32_t> mirrored =
            GetPlantKindsAt(context, {BoardUtil::NumRows - 1 - row, column});
        // One shared kind is enough, so a cell with a and b matches a cell with only b. An empty
        // cell on either side fails.
        if (std::ranges::find_first_of(here, mirrored) == here.end()) return false;
    }
    return true;
}

bool HasPlantInEveryColumn(GameContext& context) {
    std::array<bool, BoardUtil::NumCols> hasPlant{};
    for (const GameEntity& plant : context.GetGroup(kPlacedPlants)) {
        const UnitGridCellArea area = UnitGridCellArea::CreateAreaFromUnit(plant);
        // Limits the area to the board, since the column is used as an array index. For a plant
        // that covers only column -1 the loop would go from 0 to -1, so it does not run. A plant
        // wider than one cell marks each column it covers.
        for (int32_t column = std::max(area.Left, 0); column <= std::min(area.Right, BoardUtil::NumCols - 1);
             ++column)
            hasPlant[column] = true;
    }
    return std::ranges::count(hasPlant, false) == 0;
}

// True if the packet's plant is on the board. If several packets have the same plant, this is true only for
// the first of them.
bool IsPacketOnBoard(GameContext& context, const GameEntity& packet) {
    const UnitId unitId = packet.Get<LoadoutItemComponent>().UnitId();
    // Compares addresses, not ids. Of two packets with the same plant one fails here, so such a
    // loadout cannot earn the bonus.
    if (&packet != LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, unitId)) return false;
    for (const GameEntity& plant : context.GetGroup(kPlacedPlants))
        if (plant.Get<UnitComponent>().UnitId() == unitId) return true;
    return false;
}

bool HasUsedAllPlantsFromLoadout(GameContext& context) {
    Group& packets = context.GetGroup(LoadoutItems::Packets);
    // At least one packet is needed even if the parameter is 0. Otherwise an empty loadout would
    // pass the loop below and be paid.
    if (packets.Count() < std::max(1, context.Parameters.MinLoadoutUnitsForEveryLoadoutUnitUsedBonus))
        return false;
    for (const GameEntity& packet : packets)
        if (!IsPacketOnBoard(context, packet)) return false;
    return true;
}

}  // namespace

void CheckColumnsForSymmetry(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    // The percentage is used directly as an amount of plant food: a setting of 30 gives 30 for
    // each column.
    const int32_t amount = context.ScoringParameters.Definition().Symmetry().PercentScoreModifier();
    for (int32_t column = BoardUtil::NumCols - 1; column >= 0; --column) {
        // The cheap look at the records comes first, so paid columns are not compared again.
        if (std::ranges::count(records.ColumnsWithSymmetryBonus(), column) > 0 ||
            !HasSymmetry(context, column))
            continue;
        GameResourcesModel::AddResource(context, PLANT_FOOD, amount);
        // Without this entry, a column that stays symmetrical would be paid again at each later
        // change of the layout.
        records.MutableColumnsWithSymmetryBonus()->Add(column);
        records.SetTotalSymmetryScoreBonus(records.TotalSymmetryScoreBonus() + amount);
        context.Output.Dispatch(SymmetryBonusGeneratedEventArgs{
            column, amount, context.GridCells.GetLastOccupiedPlantCellInColumn(column)});
    }
}

void CheckPlantInEveryColumn(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    if (records.HasPlantInEveryColumnBonus() || !HasPlantInEveryColumn(context)) return;

    const int32_t amount = context.ScoringParameters.Definition().PlantInEveryColumn().PercentScoreModifier();
    GameResourcesModel::AddResource(context, PLANT_FOOD, amount);
    records.SetHasPlantInEveryColumnBonus(true);
    records.SetPlantInEveryColumnScoreBonus(amount);
    context.Output.Dispatch(
        PlantInEveryColumnBonusGeneratedEventArgs{amount, context.GridCells.GetLastOccupiedPlantCell()});
}

// The new plant must already be in the group of placed plants, or the one that completes the set
// would be missed. Otherwise it serves only to give the event its cell, so it needs a position.
void CheckEveryLoadoutUnitUsed(GameContext& context, const GameEntity& newPlant) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    if (records.HasEveryLoadoutUnitUsedBonus() || !HasUsedAllPlantsFromLoadout(context)) return;

    const int32_t amount =
        context.ScoringParameters.Definition().EveryLoadoutUnitUsed().PercentScoreModifier();
    GameResourcesModel::AddResource(context, PLANT_FOOD, amount);
    records.SetHasEveryLoadoutUnitUsedBonus(true);
    records.SetEveryLoadoutUnitUsedScoreBonus(amount);
    context.Output.Dispatch(EveryLoadoutUnitUsedBonusGeneratedEventArgs{
        amount, BoardUtil::GetCellAt(Position::FromComponent(newPlant.Get<PositionComponent>()))});
}

}  // namespace TallowSimCoreLib::Game::LayoutBonuses
