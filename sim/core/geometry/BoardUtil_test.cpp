#include "sim/core/geometry/BoardUtil.h"

#include <gtest/gtest.h>

namespace TallowSimCoreLib::Game {
namespace {

TEST(BoardUtil, FindsTheCellUnderAPosition) {
    struct {
        int32_t X, Z;
        GridCell Cell;
    } const cases[] = {
        {0, 0, {0, 0}},         {9999, 49999, {4, 0}}, {10000, 50000, {5, 1}},
        {-1, -10000, {-1, -1}}, {-10001, 0, {0, -2}},
    };
    for (const auto& [x, z, cell] : cases)
        EXPECT_EQ(BoardUtil::GetCellAt({x, 0, z}), cell) << "x " << x << " z " << z;

    EXPECT_EQ(BoardUtil::GetPosition({2, 8}), (Position{85000, 0, 25000}));
}

TEST(BoardUtil, KnowsWhatIsOnTheBoard) {
    struct {
        GridCell First, Last;
        bool IsOnBoard;
    } const cases[] = {
        {{4, 0}, {4, 0}, true},  {{0, 9}, {0, 9}, false}, {{0, -1}, {0, -1}, false}, {{4, 0}, {4, 8}, true},
        {{4, 0}, {5, 0}, false}, {{4, 0}, {4, 9}, false}, {{-1, 0}, {0, 0}, false},  {{5, 0}, {5, 0}, false},
    };
    for (const auto& [first, last, isOnBoard] : cases)
        EXPECT_EQ(BoardUtil::AllGridCellsAreOnBoard(
                      {.Left = first.Column, .Right = last.Column, .Top = last.Row, .Bottom = first.Row}),
                  isOnBoard)
            << first.ToString() << " to " << last.ToString();
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
