#include "app/combat/PlayedBattle_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "engine/content/Downloads.h"

namespace Tallow {
namespace {

struct BothBoots : PlayedBattleTest {
    void StartLevel() {
        if (player.IsOn("home")) player.Tap("openPreview");
        player.Tap("play");
        WaitUntilRunning();
    }
    void Win() {
        StartLevel();
        PlayToTheEnd();
        player.Tap("collect");
        player.WaitForScreen("preview");
    }
    std::vector<std::string> AtHome() {
        if (player.IsOn("preview")) player.PressBack();
        player.WaitForScreen("home");
        player.Wait(3);  // until no coins fly to their counter any more
        return {Player::Get<IIdentityProvider>().CurrentPersonaId(), player.Read("purse/coins"),
                player.Read("purse/lives"), player.Read("homeLevel")};
    }
    void Restart(bool usesFullBoot) {
        player.Quit();
        player.UseFullBoot(usesFullBoot);
        player.Start();
    }
};

TEST_F(BothBoots, HaveTheSamePlayerWithTheSameProgress) {
    player.ReachHub();
    Win();
    StartLevel();
    const std::string token = Player::Get<IBackendAuthenticationProvider>().IdToken();
    player.Skip(3300);
    player.Wait(0.2);
    EXPECT_NE(Player::Get<IBackendAuthenticationProvider>().IdToken(), token)
        << "no battle holds a refresh up";
    QuitBattle();
    player.Tap("leave");
    player.WaitForScreen("preview");
    std::vector<std::string> before = AtHome();
    EXPECT_THAT(before, testing::IsSupersetOf({"4", "Level 2"}));

    Restart(true);
    player.PassAgeGate();
    EXPECT_EQ(AtHome(), before);
    Win();
    before = AtHome();
    EXPECT_EQ(before.back(), "Level 3");

    Restart(false);
    EXPECT_EQ(AtHome(), before);
}

TEST_F(BothBoots, AskBeforeADownloadOverACellularNetwork) {
    player.SetBool("AskForPermissionToUseCellularData", true);
    for (const bool isFullBoot : {false, true}) {
        SCOPED_TRACE(isFullBoot ? "the full boot" : "the shipped boot");
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        player.Get<NetworkConnectivityMonitor>().FakeIsWifi = false;
        const auto hasEnded = std::make_shared<bool>();
        Engine::Content::Downloads::FetchCatalog(std::string(64, 'a'),
                                                 [hasEnded](const auto&, auto) { *hasEnded = true; });
        player.WaitFor("SystemPopupLayer/option1", 2);
        player.Wait(1);
        EXPECT_FALSE(*hasEnded);
        player.Quit();
    }
}

}  // namespace
}  // namespace Tallow
