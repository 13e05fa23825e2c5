#include <gtest/gtest.h>

#include <cmath>

#include "app/Events_testing.h"
#include "app/monkey/FromEnvironment_testing.h"
#include "app/monkey/Monkey_testing.h"
#include "app/monkey/Starts_testing.h"
#include "engine/content/Operation.h"

namespace Tallow {
namespace {

struct World {
    const char* name;
    bool isFullBoot, isNetworkBad;
};
constexpr World kWorlds[] = {{"ShippedBoot", false, false},
                             {"FullBoot", true, false},
                             {"ShippedBootOnBadNetwork", false, true},
                             {"FullBootOnBadNetwork", true, true}};

using MonkeyPlays = testing::TestWithParam<World>;

// Plays several games in turn. Each uses the next seed, and begins with the next of AllStarts().
// To play longer: MONKEY_SECONDS=7200 MONKEY_SEED=6 PRESET=sanitize tools/test-folder app/monkey
TEST_P(MonkeyPlays, AndBreaksNothing) {
    const auto [name, isFullBoot, isNetworkBad] = GetParam();
    // On bad networks, each monkey plays for a shorter time, so that the test tries several networks.
    const int longestLife = isNetworkBad ? 120 : 600;  // in seconds
    const int seconds = FromEnvironment("MONKEY_SECONDS", isNetworkBad ? 360 : 60);
    const int firstSeed = FromEnvironment("MONKEY_SEED", 1);
    Sights sights;
    int seed = firstSeed;
    for (int left = seconds; left > 0; left -= longestLife, ++seed) {
        const Start& start = AllStarts()[seed % AllStarts().size()];
        std::printf("MONKEY_SEED=%d begins with %s\n", seed, start.name);
        Player player;
        player.UseFullBoot(isFullBoot);
        RunWeeklyEventAtOnce(player);
        player.ExpectError("There is no such user");  // the monkey invites made-up names
        player.ExpectError("not in that channel");  // its club may expel the monkey while the chat is loaded
        player.ExpectError("has expired");          // a deal may end while the player confirms it
        player.ExpectError("There is no offer");
        try {
            start.Reach(player, isFullBoot);
            Monkey monkey(player, sights, seed, isNetworkBad);
            if (seed % 2 == 1) monkey.FollowTutorials();
            monkey.Play(std::min(left, longestLife));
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
    std::printf("Played %d seeds for %d seconds of game time\nReached: %s\n", seed - firstSeed, seconds,
                sights.Summary().c_str());
}

INSTANTIATE_TEST_SUITE_P(Worlds, MonkeyPlays, testing::ValuesIn(kWorlds),
                         [](const auto& info) { return info.param.name; });

}  // namespace
}  // namespace Tallow
