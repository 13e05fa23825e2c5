#include "client/combat/board/BoardPositionUtils.h"

#include <gtest/gtest.h>

#include "client/combat/board/PlantPlacementArea.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

namespace {

TEST(BoardPositionUtils, FindsTheCellUnderAPoint) {
    using namespace BoardPositionUtils;
    EXPECT_EQ(WorldToSimPosition({-0.5f, 7, -0.625f}), (Sim::Position{45000, 0, 25000}));
    const struct {
        Engine::Vector3 world;
        GridCell cell;
        bool isOnBoard;
    } cases[] = {
        {{-0.5f, 0, -0.625f}, {2, 4}, true}, {{3.99f, 0, 2.74f}, {4, 8}, true},
        {{4, 0, 0}, {2, 9}, false},          {{-5.00005f, 0, -4}, {0, 0}, true},
        {{-5.01f, 0, -4}, {0, -1}, false},   {{0, 0, 2.75f}, {5, 5}, false},
    };
    for (const auto& [world, cell, isOnBoard] : cases) {
        EXPECT_EQ(WorldPositonToGridCell(world), cell) << cell.ToString();
        EXPECT_EQ(IsWorldPositionOnBoard(world), isOnBoard) << cell.ToString();
        EXPECT_EQ(WorldPositonToGridCell(GridCellToWorldPosition(cell)), cell);
    }
}

TEST(PlantPlacementArea, PushesALargePlantOntoTheBoard) {
    UnitDefinition unit;
    unit.MutableHitbox()->SetWidthInCentigrids(200);
    unit.MutableHitbox()->SetBreadthInCentigrids(200);
    const CombatDefinitionData definition;
    PlantPlacementArea placement(definition);
    placement.SetUnit(unit);

    const std::pair<GridCell, GridArea> cases[] = {
        {{1, 3}, {3, 4, 2, 1}}, {{4, 8}, {7, 8, 4, 3}}, {{-2, -2}, {0, 1, 1, 0}}, {{9, 20}, {7, 8, 4, 3}}};
    for (const auto& [cell, area] : cases)
        EXPECT_EQ(placement.GetGridArea(BoardPositionUtils::GridCellToWorldPosition(cell)), area)
            << cell.ToString();
}

}  // namespace

}  // namespace Tallow
