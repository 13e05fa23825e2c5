#include "sim/core/battle/TickDriver.h"

#include <gtest/gtest.h>

namespace TallowSimCoreLib::Game {
namespace {

TEST(TickDriver, RunsTheTicksThatFitAndKeepsTheRest) {
    TickDriver driver;
    bool canAdvance = true;
    auto advance = [&](int64_t time) {
        int ticks = 0;
        driver.Advance(time, [&] { return canAdvance; }, [&] { ++ticks; });
        return ticks;
    };
    EXPECT_EQ(advance(166'666), 0);
    EXPECT_NEAR(driver.DeltaTimeOverflowPercent(), 0.5, 1e-5);
    EXPECT_EQ(advance(10'000'000 - 166'666), 30);
    EXPECT_EQ(advance(333'333 - 11), 0);
    EXPECT_EQ(advance(1), 1) << "10 units are left over from the full second";

    canAdvance = false;
    EXPECT_EQ(advance(1'000'000), 0);
    EXPECT_GT(driver.DeltaTimeOverflowPercent(), 2);
    canAdvance = true;
    EXPECT_EQ(advance(0), 3) << "no time is lost while a battle waits";
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
