#include <system_error>

#include "app/boot/Boot_testing.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/network/account/ClientVariablesApi.h"
#include "engine/core/Frame.h"
#include "engine/platform/SafeFile.h"
#include "sdk/backend/auth/Auth.h"
#include "sdk/kestrel/ClubControl.h"

namespace Tallow {
namespace {

struct BootFailure : BootTest {};

// The parameter: the call that fails, and how often. The call for the overrides (nvs) must fail twice as
// often, because the boot first prefetches them, and ignores the failure.
struct ServerDown : BootFailure, testing::WithParamInterface<std::pair<const char*, int>> {};
INSTANTIATE_TEST_SUITE_P(, ServerDown,
                         testing::Values(std::pair{"nvs/v1/global", 6}, std::pair{"session/v1/init", 3}));

TEST_P(ServerDown, OffersARetryThatReachesTheHub) {
    player.ExpectError("HttpKitException");
    player.Start();
    FailNext(GetParam().first, GetParam().second);
    player.WaitFor("button1");
    player.SavePicture("boot-retry");
    EXPECT_EQ(player.Read("button1"), "Try again");
    FailNext(GetParam().first, 2);
    player.Tap("button1");
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("waiting") && !player.Sees("button1"));
    player.SavePicture("boot-retry-waiting");
    player.ReachHub();
    EXPECT_FALSE(player.Sees("button1"));
}

TEST_F(BootFailure, NoDialogOfALostConnectionBlamesTheGame) {
    for (const char* part : {"HttpKitException", "MaxGameServerUserRetriesReached"})
        player.ExpectError(part);
    player.ReachHub();
    player.Server().SetReachable(false);
    player.Get<ClientVariablesApi>().SyncClientVariables();
    for (const char* button : {"Try again", "Try again", "Restart"}) {
        EXPECT_EQ(player.Read("message"),
                  "The game can’t reach its server. Please check your internet connection.");
        EXPECT_EQ(player.Read("button1"), button);
        player.Tap("button1");
        player.WaitUntilGone("button1");
    }
    player.Server().SetReachable(true);
}

TEST_F(BootFailure, TheHubWorksWithoutTheCallsThatTheGameMakesThereByItself) {
    using GameServer::Response;
    for (const char* part : {"Http", "ServerApi", "ConfigOutOfDate"})
        player.ExpectError(part);
    player.UseFullBoot();
    player.ReachHub();
    KestrelClubs::Join("club-1", PlayerId());
    const std::tuple<Response, const char*> troubles[] = {
        {{412}, "Restart"}, {{500}, "OK"}, {{503}, "OK"}, {Response::Error(400, 21), "OK"}};
    constexpr const char* kProfiles = "public-profile/v1/get-public-profiles";
    for (const bool isForProfiles : {false, true})
        for (const auto& [trouble, button] : troubles) {
            const std::string path = isForProfiles ? kProfiles : "store/v2/grantOffers";
            SCOPED_TRACE(path + std::to_string(trouble.status));
            player.Quit();
            player.Start();
            player.Server().Script(path, {trouble}, 99);
            player.ReachHub();
            if (isForProfiles && trouble.status != 412) {
                player.Wait(8);
                EXPECT_FALSE(player.Sees("button1")) << "the home screen doesn't need the profiles";
                continue;
            }
            player.WaitFor("button1");
            const char* last = player.Sees("button2") ? "button2" : "button1";
            EXPECT_EQ(player.Read(last), button);
            if (trouble.status == 412) continue;
            player.Tap(last);
            player.WaitUntilGone("button1");
        }

    // The club's screen asks for the profiles again, and tells the player that this has failed.
    player.Tap("openClubs");
    player.Tap("button1");
    player.WaitForScreen("inClub");

    // After a restart, the game requests the profiles once. It doesn't repeat the failed requests.
    player.NeedFastAnswers();  // with late answers, the game may request the profiles twice
    player.Quit();
    player.ReachHub();
    player.WaitUntil("the profiles", [&] { return !player.Server().Requests(kProfiles).empty(); });
    EXPECT_EQ(player.Server().Requests(kProfiles).size(), 1u);
}

TEST_F(BootFailure, EachStepOfTheSignInCanBeRetried) {
    using enum Backend::Auth::Step;
    player.ExpectError("BackendAuthenticationFailed");
    player.Start();
    for (auto step : {CheckDependencies, SignIn, GetIdToken})
        Backend::Auth::Default().FailNext(step);
    for (int failures = 1; failures <= 3; ++failures) {
        player.WaitUntil("the next failure",
                         [&] { return player.CountInLog("BackendAuthenticationFailed") == failures; });
        EXPECT_EQ(player.Read("button1"), "Try again");
        player.Tap("button1");
    }
    player.ReachHub();
}

TEST_F(BootFailure, AnExceptionEndsInARestartThatReachesTheHub) {
    player.ExpectError("out of sap");
    player.ReachHub();
    Engine::Post([] { throw std::runtime_error("out of sap"); });
    player.WaitFor("button1");
    player.SavePicture("boot-fatal");
    player.Tap("button1");
    player.WaitFor("LoadingScreen");
    player.WaitForScreen("home");
}

TEST_F(BootFailure, AFullDiskIsReportedAndTheNextStartHasTheOldRecord) {
    player.ExpectError("Can't save");
    player.SetLocale("ru_RU");
    player.ReachHub();
    const int64_t coins = player.Get<IPlayerInventoryDataManager>().Coins();
    PlayerFiles::Flush();
    Engine::SafeFile::Watch(
        [] { throw std::system_error(std::make_error_code(std::errc::no_space_on_device)); });
    player.Get<IPlayerInventoryDataManager>().AddCoins(7, {});
    PlayerFiles::Flush();
    player.WaitFor("button1");
    EXPECT_EQ(player.Read("code"), "4:1006");
    player.SavePicture("boot-full-disk");

    PlayerFiles::Discard(player.DataFolder());  // a killed program loses its pending writes
    Engine::SafeFile::Watch({});
    player.Kill();
    player.ReachHub();
    EXPECT_EQ(player.Get<IPlayerInventoryDataManager>().Coins(), coins);
}

TEST_F(BootFailure, OverridesThatChangeAfterTheBootAskForARestart) {
    player.ReachHub();
    player.Server().Change([](auto& world) {
        world.content.SetOverrides(
            R"({"Ints": {"UserAgreementVersion": 2}, "Throttles": {"TutorialsEnabled": 0, "Events": 0}})");
    });
    player.Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.WaitFor("SystemPopupLayer/option1");
    player.SavePicture("boot-settings-updated");
    player.Tap("SystemPopupLayer/option1");
    player.WaitForScreen("agreement");
    EXPECT_EQ(player.CountInLog("Soft reboot reason: ContentUpdate"), 1);
}

}  // namespace
}  // namespace Tallow
