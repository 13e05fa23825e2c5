#include "sim/core/board/GridCellModel.h"

#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/Board_testing.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/GridCellComponent.proto.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PredictedGridCellOccupancyComponent.proto.h"
#include "simcore/components/TickComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class GridCells : public BoardTest {
  protected:
    // Creates a unit that is one tile large, in the middle of the cell. The unit does not occupy the cell
    // yet.
    GameEntity& MakeUnit(GridCell cell, bool isPlant) {
        GameEntity& unit = context.SimObjects.CreateSimObject();
        unit.Set<PlantComponent>(isPlant);
        unit.Set<CellOccupierComponent>();
        auto& hitbox = unit.Add<HitboxComponent>();
        hitbox.SetXMin(-5000);
        hitbox.SetXMax(5000);
        hitbox.SetZMin(-5000);
        hitbox.SetZMax(5000);
        BoardUtil::GetPosition(cell).CopyTo(unit.Add<PositionComponent>());
        return unit;
    }

    std::string OccupantsAt(GridCell cell) {
        std::string occupants;
        for (CellOccupant occupant : cells.GetOccupantIdsAt(cell))
            occupants +=
                (occupant.IsPlant ? "P" : "Z") + std::to_string(occupant.InstanceId - NumCells) + " ";
        return occupants;
    }

    static std::string Text(const GridCellModel::TagList& tags) {
        std::string text;
        for (int32_t tag : tags)
            text += std::to_string(tag) + " ";
        return text;
    }

    // The entity for the score has the id 0, and the cells follow. So the first unit has the id NumCells + 1.
    static constexpr int NumCells = BoardUtil::NumRows * BoardUtil::NumCols;
    static constexpr GridCell Cell = {2, 3};

    GridCellModel& cells = context.GridCells;
    EventRecorder<CellOccupancyChangedEventArgs> changes{context.Output};
};

TEST_F(GridCells, AreNumberedRowByRow) {
    const GameEntity& first = *cells.FindGridCellEntity({0, 0});
    const GameEntity& cell = *cells.FindGridCellEntity({1, 2});
    EXPECT_EQ(cell.CreationIndex(), first.CreationIndex() + BoardUtil::NumCols + 2);
    EXPECT_EQ(Position::FromComponent(cell.Get<PositionComponent>()), (Position{25000, 0, 15000}));
    EXPECT_TRUE(cell.Has<VacantComponent>());
    EXPECT_EQ(cells.FindGridCellEntity({5, 0}), nullptr);
}

TEST_F(GridCells, KnowTheirOccupants) {
    GameEntity& plant = MakeUnit(Cell, true);
    GameEntity& zombie = MakeUnit(Cell, false);
    cells.AddUnitFromPosition(plant);
    cells.AddUnitFromPosition(plant);  // the second call changes nothing
    cells.AddUnitFromPosition(zombie);
    EXPECT_EQ(OccupantsAt(Cell), "P1 Z2 ");

    const GameEntity& cell = *cells.FindGridCellEntity(Cell);
    cells.RemoveUnitFromPosition(plant);
    EXPECT_EQ(OccupantsAt(Cell), "Z2 ");
    EXPECT_FALSE(cell.Get<OccupiedComponent>().IsPlantOccupied());
    EXPECT_TRUE(cell.Get<OccupiedComponent>().IsZombieOrNoFactionOccupied());

    cells.RemoveUnitFromPosition(zombie);
    EXPECT_FALSE(cell.Has<OccupiedComponent>());
    EXPECT_TRUE(cell.Has<VacantComponent>());

    std::string heard;
    for (const auto& change : changes.Events)
        heard += std::string(change.UnitWasAdded ? "+" : "-") + (change.IsOccupied ? "occupied " : "empty ");
    EXPECT_EQ(heard, "+occupied +occupied -occupied -empty ");
}

TEST_F(GridCells, KeepAReservationForAPlantWhenAZombieArrives) {
    GameEntity& plant = MakeUnit(Cell, true);
    GameEntity& zombie = MakeUnit(Cell, false);
    cells.AddUnitToPosition(plant, BoardUtil::GetPosition(Cell), InstanceId::InvalidId);
    cells.AddUnitFromPosition(zombie);
    EXPECT_EQ(cells.GetOccupantIdsAt(Cell).size(), 2u);
    cells.AddUnitFromPosition(plant);
    EXPECT_EQ(OccupantsAt(Cell), "Z2 P1 ");
}

TEST_F(GridCells, AcceptAreasThatReachOffTheBoard) {
    GameEntity& plant = MakeUnit({4, 8}, true);
    cells.AddUnitFromPosition(plant);
    const InstanceId id = plant.CreationIndex();
    const UnitGridCellArea corner = {.Left = 7, .Right = 12, .Top = 8, .Bottom = 3};
    EXPECT_TRUE(cells.AnyGridCellIsOccupied(corner));
    EXPECT_FALSE(cells.AnyGridCellIsOccupied({.Left = 7, .Right = 12, .Top = 3, .Bottom = 3}));
    EXPECT_FALSE(cells.AnyGridCellIsOccupiedExcludingUnit(corner, id));
    EXPECT_TRUE(cells.AnyGridCellIsOccupiedExcludingUnit(corner, id + 1));
}

TEST_F(GridCells, AreReservedForUnitsThatAPayloadWillSpawn) {
    UnitDefinition coming;
    coming.SetFaction(PLANTS);
    coming.MutableHitbox()->SetWidthInCentigrids(200);
    coming.MutableHitbox()->SetBreadthInCentigrids(100);
    GridCellModel::InstanceIds targets;
    targets.Add(cells.FindGridCellEntity(Cell)->CreationIndex());
    targets.Add(9999);  // an id that does not exist
    GameEntity& payload = context.CreateEntity();

    cells.AddUnitFromDefinition(coming, targets, payload);
    cells.AddUnitFromDefinition(coming, targets, payload);  // does nothing: the cells are reserved already
    EXPECT_TRUE(cells.IsOccupiedCell({2, 2}));
    EXPECT_TRUE(cells.IsOccupiedCell({2, 4}));
    EXPECT_EQ(payload.Get<PredictedGridCellOccupancyComponent>().GridCellInstanceIds().size(), 3);

    cells.RemoveUnitsFromDefinition(coming, targets);
    EXPECT_TRUE(cells.OccupiedCells().IsEmpty());
}

TEST_F(GridCells, ChangeTheirTagsWhileAUnitStandsThere) {
    GameEntity& unit = MakeUnit(Cell, false);
    unit.Set<CellOccupierComponent>(false);
    auto& applier = unit.Add<GridCellTagApplierComponent>();
    applier.MutableAddTags()->Add(4);
    applier.MutableRemoveTags()->Add(5);
    auto tags = [this] { return Text(cells.FindGridCellEntity(Cell)->Get<GridCellTagsComponent>().Tags()); };

    cells.AddUnitFromPosition(unit);
    EXPECT_EQ(tags(), "4 ");
    EXPECT_EQ(changes.Events.size(), 1u) << "an event is raised, although nobody occupies the cell";
    EXPECT_FALSE(cells.IsOccupiedCell(Cell));
    cells.RemoveUnitFromPosition(unit);
    EXPECT_EQ(tags(), "5 ") << "adds the tag that it should have removed";
}

TEST_F(GridCells, AllowAndDenyUnitsByTheirTags) {
    GameEntity& applierUnit = MakeUnit(Cell, true);
    auto& applier = applierUnit.Add<OccupancyRestrictionApplierComponent>();
    applier.MutableAddAllowListedTags()->Add(7);
    applier.MutableAddDenyListedTags()->Add(8);

    UnitDefinition plain, allowed, denied;
    allowed.MutableTags()->Add(7);
    denied.MutableTags()->Add(7);
    denied.MutableTags()->Add(8);
    const UnitGridCellArea area = UnitGridCellArea::CreateFootprint(applierUnit, Cell);
    auto refused = [&] {
        std::string units;
        if (cells.AnyGridCellIsRestrictedByTags(plain, area)) units += "plain ";
        if (cells.AnyGridCellIsRestrictedByTags(allowed, area)) units += "allowed ";
        if (cells.AnyGridCellIsRestrictedByTags(denied, area)) units += "denied ";
        return units;
    };
    cells.AddUnitFromPosition(applierUnit);
    EXPECT_EQ(refused(), "plain denied ");
    cells.RemoveUnitFromPosition(applierUnit);
    EXPECT_EQ(refused(), "");

    plain.MutableAttributes()->Add()->MutableOccupancyTags()->MutableAllowListedTags()->Add(4);
    EXPECT_EQ(refused(), "plain ") << "the cell lacks a tag that the unit needs";
    cells.FindGridCellEntity(Cell)->Add<GridCellTagsComponent>().MutableTags()->Add(4);
    EXPECT_EQ(refused(), "");
}

TEST_F(GridCells, RememberWhenAPlantOccupiedThem) {
    auto& tick = context.SetUnique<TickComponent>();
    EXPECT_EQ(cells.GetLastOccupiedPlantCellInColumn(3), (GridCell{4, 3}));
    EXPECT_EQ(cells.GetLastOccupiedPlantCell(), GridCell::Origin);

    for (auto [at, cell, isPlant] : {std::tuple{7, GridCell{1, 3}, true},
                                     {7, {3, 3}, true},
                                     {6, {2, 3}, true},
                                     {8, {0, 3}, false},
                                     {9, {4, 5}, true}}) {
        tick.SetCurrentTick(at);
        cells.AddUnitFromPosition(MakeUnit(cell, isPlant));
    }
    EXPECT_EQ(cells.GetLastOccupiedPlantCellInColumn(3), (GridCell{1, 3})) << "the lowest row of equals";
    EXPECT_EQ(cells.GetLastOccupiedPlantCell(), (GridCell{4, 5}));
}

TEST_F(GridCells, AreListedByTheirOccupants) {
    cells.SetCellsRestricted({.Left = 0, .Right = 20, .Top = 1, .Bottom = 0});
    cells.AddUnitFromPosition(MakeUnit({2, 0}, true));
    cells.AddUnitFromPosition(MakeUnit({2, 1}, true));
    cells.AddUnitFromPosition(MakeUnit({2, 1}, false));
    for (GridCell cell : {GridCell{3, 3}, {3, 3}, {2, 12}})  // walking zombies leave their cells vacant
        MakeUnit(cell, false).Set<ZombieComponent>();

    EXPECT_EQ(cells.VacantCells().Count(), 3 * BoardUtil::NumCols - 2);
    EXPECT_EQ(cells.PlantOccupiedCells().size(), 2u);
    EXPECT_EQ(cells.CellsOccupiedByOnlyPlants().size(), 1u);
    EXPECT_EQ(cells.CellsOccupiedByOnlyPlantsOrVacant().size(), 3u * BoardUtil::NumCols - 1);
    EXPECT_EQ(cells.CellsOccupiedByZombies(), std::vector(2, cells.FindGridCellEntity({3, 3})));
    EXPECT_EQ(cells.EmptyCells().size(), 3u * BoardUtil::NumCols - 3);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
