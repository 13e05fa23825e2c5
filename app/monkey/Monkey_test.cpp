#include <gtest/gtest.h>

#include <cstdlib>

#include "app/Events_testing.h"
#include "app/monkey/Monkey_testing.h"

namespace Tallow {
namespace {

int FromEnvironment(const char* name, int fallback) {
    return std::getenv(name) ? std::atoi(std::getenv(name)) : fallback;
}

using MonkeyPlays = testing::TestWithParam<bool>;

// For longer, and otherwise: MONKEY_SECONDS=7200 MONKEY_SEED=6 PRESET=sanitize tools/test-folder app/monkey
TEST_P(MonkeyPlays, AndBreaksNothing) {
    Player player;
    player.UseOlderBoot(GetParam());
    const int seed = FromEnvironment("MONKEY_SEED", 1);
    RunWeeklyEventAtOnce(player);
    player.ExpectError("LoginFailed");            // the stand-in has no accounts of other companies
    player.ExpectError("There is no such user");  // it invites whatever it types
    Monkey monkey(player, seed);
    if (seed % 2 == 1) monkey.TakeLessons();
    monkey.Play(FromEnvironment("MONKEY_SECONDS", 60));
    monkey.CheckThatNothingIsLost();
    player.Quit();
    std::printf("The monkey %s\n", monkey.Summary().c_str());
}

INSTANTIATE_TEST_SUITE_P(Boots, MonkeyPlays, testing::Bool(),
                         [](const auto& info) { return info.param ? "Older" : "Shipped"; });

}  // namespace
}  // namespace Tallow
