#include "sim/core/geometry/UnitGridCellArea.h"

#include <gtest/gtest.h>

#include "sim/core/geometry/HitboxUtils.h"
#include "sim/core/runtime/EntityContext.h"
#include "simcore/components/HitboxComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

HitboxDefinition HitboxOf(int32_t widthInCentigrids, int32_t breadthInCentigrids) {
    HitboxDefinition definition;
    definition.SetWidthInCentigrids(widthInCentigrids);
    definition.SetHeightInCentigrids(200);
    definition.SetBreadthInCentigrids(breadthInCentigrids);
    return definition;
}

TEST(UnitGridCellArea, EndsAtTheBorderOfACell) {
    struct {
        int32_t Left, Right, Bottom, Top;
        UnitGridCellArea Area;
    } const cases[] = {
        {10000, 20000, 0, 10000, {.Left = 1, .Right = 1, .Top = 0, .Bottom = 0}},
        {9999, 20001, 0, 10001, {.Left = 0, .Right = 2, .Top = 1, .Bottom = 0}},
        {7500, 22500, -10000, 0, {.Left = 0, .Right = 2, .Top = -1, .Bottom = -1}},
    };
    for (const auto& [left, right, bottom, top, expected] : cases) {
        const auto area = UnitGridCellArea::CreateAreaFromPositions({}, left, right, bottom, top);
        EXPECT_EQ(area.PlacementCell(), expected.PlacementCell()) << left;
        EXPECT_TRUE(area.IsSameSize(expected)) << left;
    }
}

TEST(UnitGridCellArea, LetsLargeUnitsStandInTheMiddleOfTheirCells) {
    struct {
        bool IsPlant;
        int32_t Width, Breadth;
        int32_t Right, Top;
        Position Stands;
    } const cases[] = {
        {true, 100, 100, 3, 2, {35000, 0, 25000}},
        {true, 150, 100, 4, 2, {40000, 0, 25000}},
        {false, 150, 100, 4, 2, {35000, 0, 25000}},
        {false, 100, 200, 3, 3, {35000, 0, 30000}},
    };
    EntityContext context;
    for (const auto& c : cases) {
        GameEntity& unit = context.CreateEntity();
        unit.Set<PlantComponent>(c.IsPlant);
        HitboxUtils::SetHitbox(unit, HitboxOf(c.Width, c.Breadth));

        const auto area = UnitGridCellArea::CreateTrueLogicalAreaFromCell(unit, {2, 3});
        EXPECT_EQ(area.PlacementCell(), (GridCell{2, 3}));
        EXPECT_EQ(area.Right, c.Right) << c.Width;
        EXPECT_EQ(area.Top, c.Top) << c.Breadth;
        EXPECT_EQ(area.Position, c.Stands) << c.Width << " x " << c.Breadth;
    }
}

TEST(UnitGridCellArea, IsLimitedForAnAbsurdlyLargeHitbox) {
    const auto area =
        UnitGridCellArea::CreateAreaFromPositions({}, -1'000'000'000, 1'000'000'000, 10000, 1'000'000'000);
    EXPECT_EQ(std::tuple(area.Left, area.Right, area.Bottom, area.Top), std::tuple(-20, 20, 1, 20));
}

TEST(UnitGridCellArea, ListsItsCellsRowByRow) {
    auto cellsOf = [](UnitGridCellArea area) {
        std::string cells;
        for (GridCell cell : area)
            cells += cell.ToString();
        return cells;
    };
    EXPECT_EQ(cellsOf({.Left = 3, .Right = 4, .Top = 2, .Bottom = 1}), "[1,3][1,4][2,3][2,4]");
    EXPECT_EQ(cellsOf({.Left = 3, .Right = 2, .Top = 2, .Bottom = 1}), "");
    EXPECT_EQ(cellsOf({.Left = 3, .Right = 4, .Top = 0, .Bottom = 1}), "");
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
