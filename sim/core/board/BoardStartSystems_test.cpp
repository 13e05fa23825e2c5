#include "sim/core/board/BoardStartSystems.h"

#include <gtest/gtest.h>

#include "sim/core/board/GridCellModel.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/PositionComponent.pb.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Systems {
namespace {

// Saved battles name cells and edges by these ids.
TEST(BoardInitializationSystem, MakesTheCellsThenTheTopEdgeThenTheBottomEdge) {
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

}  // namespace
}  // namespace TallowSimCoreLib::Systems
