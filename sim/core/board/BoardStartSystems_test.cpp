#include "sim/core/board/BoardStartSystems.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

// Saved battles refer to cells and edges by their ids, which follow from the order of creation. So this
// order must not change.
TEST(BoardInitializationSystem, CreatesTheCellsThenTheTopEdgeThenTheBottomEdge) {
    GameContext context;
    BoardInitializationSystem(context).Start({});
    EXPECT_EQ(context.GridCells.FindGridCellEntity({0, 0})->CreationIndex(), 0);
    EXPECT_EQ(context.GridCells.FindGridCellEntity({4, 8})->CreationIndex(), 44);

    std::string edges;
    for (const GameEntity& edge : UnitFinder::GetBoardEdges(context)) {
        const auto& position = edge.Get<PositionComponent>();
        edges += std::to_string(edge.CreationIndex()) + " at " + std::to_string(position.Z()) + " in lane " +
                 std::to_string(position.BottomLaneBounds()) + "\n";
    }
    EXPECT_EQ(edges, "45 at 50000 in lane 6\n46 at 0 in lane -1\n");
}

TEST(ElevationInitializationSystem, PutsRampsAndBlocksOnTheBoard) {
    constexpr int32_t Ramp = 1, Block = 2;
    GameInitMessage init;
    auto& definitions = *init.MutableGameDefinition()->MutableUnits();
    for (int32_t id : {Ramp, Block}) {
        UnitDefinition& unit = *definitions.Add();
        unit.SetId(id);
        unit.MutableUnitProperties()->MutableObstacle()->SetOrientation(DIRECTION_TYPE_LEFT);
    }
    definitions[0].MutableHitbox()->SetShape(HITBOX_SHAPE_RIGHT_TRIANGLE_SLOPE_UP_RIGHT_TO_LEFT);

    GameContext context;
    context.UnitDatabase.SetDefinitions(definitions);
    context.Parameters.ElevationInclineUnitId = Ramp;
    context.Parameters.ElevationFlatUnitId = Block;
    context.Parameters.WorldUnitsPerElevation = 3000;
    auto& inclines = *init.MutableGameState()->MutableBoardDefinition()->MutableInclinesByColumn();
    inclines[2] = SLOPE_DOWN_RIGHT_TO_LEFT;
    inclines[4] = SLOPE_UP_RIGHT_TO_LEFT;
    ElevationInitializationSystem(context).Start(init);

    std::string units;
    for (const GameEntity& unit : UnitFinder::GetInclines(context)) {
        const auto& position = unit.Get<PositionComponent>();
        const auto* ramp = unit.Find<RightTriangleHitboxComponent>();
        units += std::to_string(position.X()) + " " + std::to_string(position.Y()) +
                 (ramp == nullptr                ? " level\n"
                  : ramp->IsSlopeUpRightToLeft() ? " up to the left\n"
                                                 : " down to the left\n");
    }
    EXPECT_EQ(units, "25000 0 down to the left\n35000 3000 level\n45000 0 up to the left\n");
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
