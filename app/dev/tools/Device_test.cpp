#include "app/dev/DevPlayer_testing.h"
#include "client/debug/menu/windows/DebugMenuSystem.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/preferences/Preferences.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "engine/platform/Clipboard.h"

namespace Tallow {

namespace DataPaths = TallowDebugMenuPaths::PersistentData;

struct DeviceTools : DevPlayerTest {
    std::string PlayerId() { return player.Get<IIdentityProvider>().CurrentPersonaId(); }

    void Confirm() {
        player.Tap("GlobalPopupLayer/option1");
        player.WaitUntil("the end of the program", [&] { return !player.IsRunning(); });
    }
};

TEST_F(DeviceTools, ResettingLocalDataLeavesThePlayer) {
    player.ReachHub();
    const std::string id = PlayerId();
    Preferences::SetInt("Waiting", 1);
    player.Menu().PinnedWindows().CreateStickyDebugWindow("Versions", {0, 0, 100, 60}, 0);
    player.Run(DataPaths::ResetLocalData);
    player.WaitFor("GlobalPopupLayer/option2");
    player.SavePicture("debug-reset");
    player.Tap("GlobalPopupLayer/option2");
    player.Wait(1);
    player.Run(DataPaths::ResetLocalData);
    Confirm();

    player.ReachHub();
    EXPECT_FALSE(Preferences::Has("Waiting"));
    EXPECT_TRUE(player.Menu().OpenWindows().empty());
    EXPECT_EQ(PlayerId(), id);
}

TEST_F(DeviceTools, AfterResettingAllDataThePlayerIsNew) {
    for (const DebugPath& reset : {DataPaths::ResetAllData, DataPaths::DeletePersona}) {
        player.ReachHub();
        const std::string id = PlayerId(), coins = player.Read("coins");
        player.Run(reset);
        player.Tap("GlobalPopupLayer/option1");
        if (player.IsRunning()) player.Get<IPlayerInventoryDataManager>().AddCoins(77, {});
        player.WaitUntil("the end of the program", [&] { return !player.IsRunning(); });

        player.Start();
        player.WaitForScreen("agreement");
        player.ReachHub();
        EXPECT_EQ(player.Read("coins"), coins);
        EXPECT_NE(PlayerId(), id);
    }
}

TEST_F(DeviceTools, ShowThePersonaAndResetTheAgreement) {
    namespace Paths = TallowDebugMenuPaths::SimpleIdentity;
    player.ReachHub();
    player.Run(Paths::CopyPlayerId);
    EXPECT_EQ(Engine::Clipboard::Text(), PlayerId());
    EXPECT_THAT(player.Page(Paths::CurrentPersona),
                testing::HasSubstr("\nPersonaId: " + PlayerId() + "\nName: "));
    player.Run(Paths::ResetUserAgreement);
    player.SoftReboot();
    player.WaitForScreen("agreement");
}

TEST_F(DeviceTools, FollowLinksAndDeleteNothingWithoutAPersona) {
    player.UseFullBoot();
    player.ReachHub();
    player.Run(TallowDebugMenuPaths::Deeplink::Navigation::ToSettings);
    player.WaitForScreen("settings");
    player.PressBack();
    player.WaitForScreen("home");

    player.Run(TallowDebugMenuPaths::NamedValues::DebugOverrideStrings + "/DebugDeeplinkLaunchURL/Update",
               "grove3://open/nav?type=state+id=settings");
    player.StayInBackground(1);
    player.WaitForScreen("settings");
    player.PressBack();
    player.WaitForScreen("home");
    player.StayInBackground(1);
    player.Wait(2);
    EXPECT_FALSE(player.IsOn("settings"));

    player.Run(TallowDebugMenuPaths::Deeplink::Navigation::ToStoreSectionCoins);
    player.WaitForScreen("store");
    player.Wait(2);
    player.Run(TallowDebugMenuPaths::Deeplink::Navigation::ToVantorLogin);
    player.WaitFor("closeLogin");

    // The player always has a persona here, so the test erases its id to see the error.
    const_cast<KestrelBridge_KeystonePersona&>(player.Get<IIdentityProvider>().CurrentPersona()).personaId =
        "";
    player.Run(DataPaths::DeletePersona);
    player.Tap("GlobalPopupLayer/option1");
    player.Wait(2);
    EXPECT_THAT(player.Read("GlobalPopupLayer/message"), testing::StartsWith("Could not retrieve"));
}

}  // namespace Tallow
