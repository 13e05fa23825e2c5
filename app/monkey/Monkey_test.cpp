#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>

#include "app/Events_testing.h"
#include "app/monkey/Monkey_testing.h"
#include "app/monkey/Starts_testing.h"
#include "engine/content/Operation.h"

namespace Tallow {
namespace {

int FromEnvironment(const char* name, int fallback) {
    return std::getenv(name) ? std::atoi(std::getenv(name)) : fallback;
}

using MonkeyPlays = testing::TestWithParam<bool>;

// Plays several games in turn. Each uses the next seed, and begins with the next of AllStarts().
// To play longer: MONKEY_SECONDS=7200 MONKEY_SEED=6 PRESET=sanitize tools/test-folder app/monkey
TEST_P(MonkeyPlays, AndBreaksNothing) {
    constexpr int kLongestLife = 600;
    Sights sights;
    int seed = FromEnvironment("MONKEY_SEED", 1);
    for (int left = FromEnvironment("MONKEY_SECONDS", 60); left > 0; left -= kLongestLife, ++seed) {
        const Start& start = AllStarts()[seed % AllStarts().size()];
        std::printf("MONKEY_SEED=%d begins with %s\n", seed, start.name);
        Player player;
        player.UseFullBoot(GetParam());
        RunWeeklyEventAtOnce(player);
        player.ExpectError("LoginFailed");            // the SDK's stand-in has no Facebook accounts
        player.ExpectError("There is no such user");  // the monkey invites made-up names
        player.ExpectError("not in that channel");  // its club may expel the monkey while the chat is loaded
        player.ExpectError("has expired");          // a deal may end while the player confirms it
        player.ExpectError("There is no offer");
        try {
            start.Reach(player, GetParam());
            Monkey monkey(player, sights, seed);
            if (seed % 2 == 1) monkey.FollowTutorials();
            monkey.Play(std::min(left, kLongestLife));
            monkey.CheckThatNothingIsLost();
            player.Quit();
            std::printf("It %s\n", monkey.Summary().c_str());
        } catch (const std::exception& failure) {
            ADD_FAILURE() << "MONKEY_SEED=" << seed << ": " << failure.what();
            if (player.IsRunning()) player.SavePicture("monkey-" + std::to_string(seed));
        }
        Engine::Content::Operation::SetFrameBudget(INFINITY);
        std::fflush(stdout);
    }
    std::printf("Reached: %s\n", sights.Summary().c_str());
}

INSTANTIATE_TEST_SUITE_P(Boots, MonkeyPlays, testing::Bool(),
                         [](const auto& info) { return info.param ? "FullBoot" : "ShippedBoot"; });

}  // namespace
}  // namespace Tallow
