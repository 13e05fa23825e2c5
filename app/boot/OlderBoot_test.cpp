#include "app/Player_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

struct OlderBoot : PlayerTest {};

TEST_F(OlderBoot, ReachesTheHubWithThePlayersStateAndAgainAfterSoftRebootsInMidBoot) {
    player.UseOlderBoot();
    player.Start();
    player.WaitForScreen("ageGate");
    player.SoftReboot();
    player.ReachHub();
    EXPECT_EQ(player.Server().Requests("boot-player-state/v3").size(), 1u);
    player.SavePicture("older-home");

    const std::string id = player.Get<IIdentityProvider>().CurrentPersonaId();
    for (int frames = 0; frames < 24; frames += 1 + frames / 12) {
        player.SoftReboot();
        player.Wait(frames * Player::kFrameTime);
    }
    player.WaitForScreen("landing");
    EXPECT_EQ(player.Get<IIdentityProvider>().CurrentPersonaId(), id);
}

}  // namespace
}  // namespace Tallow
