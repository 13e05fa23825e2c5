#include "app/boot/Boot_testing.h"
#include "app/Program.h"
#include "client/foundation/log/TallowLog.h"
#include "client/gameflow/loading/LoadingScreen.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/persistence/records/LogStoreCache.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

struct FirstStart : BootTest {};

TEST_F(FirstStart, AsksForTheAgreementOnceAndKeepsThePlayer) {
    player.Start();
    player.WaitFor("LoadingScreen");
    player.SavePicture("boot-loading");
    player.WaitForScreen("agreement");
    player.SavePicture("boot-agreement");
    player.Tap("accept");
    player.WaitForScreen("home");
    const std::string id = PlayerId();
    EXPECT_NE(id, "");

    for (auto end : {&Player::Kill, &Player::Quit}) {
        (player.*end)();
        player.Start();
        player.WaitForScreen("home");
        EXPECT_EQ(PlayerId(), id);
    }
}

TEST_F(FirstStart, EscapeAsksWhetherToQuitOnEachScreenFromTheAgeGateToHome) {
    player.UseFullBoot();
    player.Start();
    const auto expectQuestion = [&](const char* screen) {
        SCOPED_TRACE(screen);
        player.WaitForScreen(screen);
        player.Wait(1);
        player.PressBack();
        EXPECT_EQ(player.Read("option1"), "Quit");
        player.SavePicture("quit-" + std::string(screen));
        player.Wait(1);
        player.PressBack();
        player.WaitUntilGone("option1");
        EXPECT_TRUE(player.IsOn(screen));
    };
    expectQuestion("ageGate");
    player.PassAgeGate(15);
    expectQuestion("consent");
    player.Tap("acceptConsent");
    expectQuestion("agreement");
    player.Tap("accept");
    expectQuestion("home");
    player.Wait(1);
    player.PressBack();
    player.Tap("option1");
    player.Frame();
    EXPECT_FALSE(player.IsRunning());
}

TEST_F(FirstStart, LinesForTheRemoteLogNameThePlayer) {
    player.ExpectError("a line");
    player.ReachHub();
    TallowLog::Error(LogCategory::System, "a line");
    player.Frame();
    EXPECT_THAT(Player::Get<LogStoreCache>().LogEntries().rbegin()->Data(), testing::HasSubstr(PlayerId()));
}

TEST_F(FirstStart, NothingCoversTheLoadingScreen) {
    player.Start();
    player.WaitFor("LoadingScreen");
    player.WaitUntil("the agreement", [&] {
        if (!player.Sees("LoadingScreen")) return true;
        EXPECT_TRUE(Engine::Pointers::IsUncovered(Engine::Hand::Find("LoadingScreen")));
        return HasFailure();
    });
}

TEST_F(FirstStart, AsksAgainForANewAgreement) {
    player.ReachHub();
    player.Quit();
    player.SetInt("UserAgreementVersion", 2);
    player.Start();
    player.WaitForScreen("agreement");
}

TEST_F(FirstStart, TheHubStaysVisibleWhenItComesBeforeTheLoadingScreenHasFadedIn) {
    player.Start();
    player.WaitForScreen("agreement");
    Engine::Hand::Find("LoadingLayer").GetBelow<LoadingScreen>(Engine::Include::Inactive)->FadeInSeconds =
        0.9f;
    player.Tap("accept");
    player.Wait(1.5);
    EXPECT_TRUE(player.IsOn("home"));
    EXPECT_FALSE(player.Sees("LoadingScreen"));
    EXPECT_TRUE(Engine::Hand::Find("MainLayer").Get<Engine::Canvas>()->Enabled());
}

TEST_F(FirstStart, RefusesASecondProgramOnItsFolder) {
    player.ReachHub();
    EXPECT_THROW(FolderLock(player.DataFolder()), FolderLock::Taken);
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("home"));
}

TEST_F(FirstStart, RefreshesTheTokenFiveMinutesBeforeItExpires) {
    player.ReachHub();
    auto& signIn = player.Get<IBackendAuthenticationProvider>();
    for (int hour = 0; hour < 2; ++hour) {
        const std::string token = signIn.IdToken();
        player.Skip(54 * 60);
        player.Wait(1);
        EXPECT_EQ(signIn.IdToken(), token);
        player.Skip(2 * 60);
        player.Wait(0.2);
        EXPECT_NE(signIn.IdToken(), token);
    }
}

}  // namespace
}  // namespace Tallow
