/*
 * Sends move and swap inputs for plants and compares the text that comes back: the names of the
 * dispatched messages and events, or the name of the error code if the input is refused.
 * Successful inputs are also checked against the positions and the occupants of the cells. For
 * refused ones a hash of the whole context has to stay the same.
 */
#include "sim/core/units/PlantMovement.h"

#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/saves/StateHash.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/messages/MovePlantMessage.proto.h"
#include "simcore/messages/SwapPlantsMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

// These ids are indexes into the list that the fixture passes to Define, so both must keep the
// same order.
constexpr int32_t kSmall = 0, kWide = 1, kPicky = 2, kWalker = 3;

class PlantMovement : public UnitTest {
  protected:
    PlantMovement() {
        const std::string plant = "Faction: PLANTS  UnitProperties { Plant {} } ";
        Define({plant, plant + "Hitbox { WidthInCentigrids: 200  BreadthInCentigrids: 100 }",
                plant + "Attributes { OccupancyTags { AllowListedTags: 4 } }",
                "Faction: ZOMBIES  UnitProperties { Zombie {} }"});
    }

    InstanceId Place(int32_t unit, GridCell cell) {
        GameEntity& entity = Spawn({.Id = unit, .Position = BoardUtil::GetPosition(cell)});
        // Moves are checked against the occupants of the cells, so the unit has to be entered
        // there too.
        context.GridCells.AddUnitFromPosition(entity);
        return IdOf(entity);
    }
    std::string Move(int32_t id, GridCell cell) { return _input.Send<MovePlantMessage>(id, cell); }
    std::string Swap(int32_t a, int32_t b) { return _input.Send<SwapPlantsMessage>(a, b); }
    Position PositionOf(InstanceId id) {
        return Position::FromComponent(context.SimObjects.FindSimObject(id)->Get<PositionComponent>());
    }

    InputSender _input{context};
};

TEST_F(PlantMovement, MovesPlantsToFreeCells) {
    const InstanceId wide = Place(kWide, {1, 3});
    // The plant covers columns 3 and 4 before the move and 4 and 5 after it. Four occupancy events
    // fit two cells left and two entered, with column 4 counted both times.
    EXPECT_EQ(Move(wide, {1, 4}),
              "MovePlant CellOccupancyChanged CellOccupancyChanged CellOccupancyChanged CellOccupancyChanged "
              "PlantMoved")
        << "a cell that the plant covers itself is free for it";
    EXPECT_EQ(PositionOf(wide), (Position{50000, 0, 15000}));
    EXPECT_FALSE(context.GridCells.IsOccupiedCell({1, 3}));
    EXPECT_TRUE(context.GridCells.IsOccupiedCell({1, 5}));
}

TEST_F(PlantMovement, SwapsPlantsOfTheSameSize) {
    // The picky plant has an allow-listed tag and is refused on a cell without it when it is
    // moved. Here it shows that a swap skips this check.
    const InstanceId a = Place(kSmall, {1, 3}), b = Place(kPicky, {4, 8});
    EXPECT_TRUE(Swap(a, b).starts_with("SwapPlants ")) << "the tags of the cells do not matter";
    EXPECT_EQ(PositionOf(a), BoardUtil::GetPosition({4, 8}));
    EXPECT_EQ(PositionOf(b), BoardUtil::GetPosition({1, 3}));
    // Comparing the whole list also proves that the former occupant is gone.
    EXPECT_EQ(context.GridCells.GetOccupantIdsAt({1, 3}), (std::vector{CellOccupant{b, true}}));
    EXPECT_EQ(context.GridCells.GetOccupantIdsAt({4, 8}), (std::vector{CellOccupant{a, true}}));
}

TEST_F(PlantMovement, ChangesNothingIfItIsRefused) {
    const InstanceId small = Place(kSmall, {0, 0}), wide = Place(kWide, {1, 3}),
                     picky = Place(kPicky, {2, 0});
    const InstanceId zombie = Place(kWalker, {3, 3});
    // This id belongs to an existing object that is not a plant, unlike 9999, which stands for no
    // object.
    const InstanceId cell = context.GridCells.FindGridCellEntity({4, 4})->CreationIndex();
    context.GridCells.SetCellsRestricted({.Left = 8, .Right = 8, .Top = 0, .Bottom = 0});

    // The hash is taken after the setup, because the restricted cell would otherwise count as a
    // change.
    const uint64_t before = HashState(context);
    for (int32_t id : {zombie, cell, InstanceId(9999)})
        EXPECT_EQ(Move(id, {4, 4}), "InvalidInstanceIdForMoving");
    // Column 8 is the last one on the board, and the wide plant would also need column 9.
    EXPECT_EQ(Move(wide, {0, 8}), "GridCellNotOnBoard");
    EXPECT_EQ(Move(small, {0, -1}), "GridCellNotOnBoard");
    // This is the second cell of the wide plant, which was placed at column 3.
    EXPECT_EQ(Move(small, {1, 4}), "GridCellOccupied");
    EXPECT_EQ(Move(small, {0, 8}), "GridCellRestricted");
    EXPECT_EQ(Move(picky, {2, 1}), "GridCellRestricted") << "the cell lacks a tag";
    EXPECT_EQ(Swap(small, zombie), "InvalidInstanceIdsForSwapping");
    EXPECT_EQ(Swap(small, wide), "CannotSwapDifferentSizedUnits");
    EXPECT_EQ(HashState(context), before);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
