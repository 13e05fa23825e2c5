#include "sim/core/board/BoardElevationModel.h"

#include <gtest/gtest.h>

#include <map>
#include <vector>

#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

BoardElevationModel::InclinesByColumn ToMessage(const std::map<int32_t, BoardIncline>& inclines) {
    return {inclines.begin(), inclines.end()};
}

TEST(BoardElevationModel, PutsTheLowestColumnOnTheFloor) {
    struct {
        std::map<int32_t, BoardIncline> Inclines;
        std::vector<int32_t> Elevations;
    } const cases[] = {
        {{{2, SLOPE_DOWN_RIGHT_TO_LEFT}, {5, SLOPE_UP_RIGHT_TO_LEFT}}, {0, 0, 0, 1, 1, 0, 0, 0, 0, 0}},
        {{{0, SLOPE_UP_RIGHT_TO_LEFT}}, {0, 0, 0, 0, 0, 0, 0, 0, 0, 0}},
        {{{3, SLOPE_UP_RIGHT_TO_LEFT}}, {1, 1, 1, 0, 0, 0, 0, 0, 0, 0}},
    };
    for (const auto& [inclines, elevations] : cases) {
        const auto message = ToMessage(inclines);
        BoardElevationModel map;
        map.SetElevationData(message, 3000);
        std::vector<int32_t> found;
        for (int column = 0; column <= BoardUtil::NumCols; ++column)
            found.push_back(map.GetColumnElevation(column));
        EXPECT_EQ(found, elevations);
    }
}

TEST(BoardElevationModel, KnowsTheHeightOfTheFloor) {
    const auto inclines = ToMessage(
        {{1, SLOPE_DOWN_RIGHT_TO_LEFT}, {2, SLOPE_DOWN_RIGHT_TO_LEFT}, {4, SLOPE_UP_RIGHT_TO_LEFT}});
    BoardElevationModel map;
    EXPECT_EQ(map.GetFloorHeightAtPosition(25000), 0) << "without data";

    map.SetElevationData(inclines, 3000);
    for (auto [x, height] : {std::pair{-1, 0},
                             {20000, 3000},
                             {29999, 5999},
                             {35000, 6000},
                             {40000, 6000},
                             {49999, 3001},
                             {200000, 3000}})
        EXPECT_EQ(map.GetFloorHeightAtPosition(x), height) << x;
    EXPECT_EQ(map.GetFloorHeightAtColumnMidpoint(2), 4500);
    EXPECT_EQ(map.GetFloorHeightAtColumnMidpoint(3), 6000);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
