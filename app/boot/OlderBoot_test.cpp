#include "app/Player_testing.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

struct OlderBoot : PlayerTest {};

TEST_F(OlderBoot, ReachesTheHubWithThePlayersStateAndAgainAfterASoftReboot) {
    player.UseOlderBoot();
    player.ReachHub();
    EXPECT_EQ(player.Server().Requests("boot-player-state/v3").size(), 1u);
    player.SavePicture("older-home");

    player.SoftReboot();
    player.WaitForScreen("landing");
}

}  // namespace
}  // namespace Tallow
