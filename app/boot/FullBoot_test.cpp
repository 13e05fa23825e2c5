#include "app/Player_testing.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "engine/core/Frame.h"
#include "sdk/backend/crash/CrashReporter.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

struct FullBoot : PlayerTest {};

TEST_F(FullBoot, ReachesTheHubWithThePlayersStateEvenAfterSoftRebootsDuringTheBoot) {
    player.UseFullBoot();
    player.Start();
    player.WaitForScreen("ageGate");
    player.SoftReboot();
    player.ReachHub();
    EXPECT_EQ(player.Server().Requests("boot-player-state/v3").size(), 1u);
    player.SavePicture("full-boot-home");

    const std::string id = player.Get<IIdentityProvider>().CurrentPersonaId();
    for (int frames = 0; frames < 24; frames += 1 + frames / 12) {
        player.SoftReboot();
        player.Wait(frames * Player::kFrameTime);
    }
    player.WaitForScreen("landing");
    EXPECT_EQ(player.Get<IIdentityProvider>().CurrentPersonaId(), id);
}

TEST_F(FullBoot, WipesTheRecordsOnceWhenTheMinimumVersionIsRaised) {
    const auto restartWithMoreCoins = [this] {
        player.Get<IPlayerInventoryDataManager>().AddCoins(7, {});
        player.Quit();
        player.ReachHub();
        return player.Get<IPlayerInventoryDataManager>().Coins();
    };
    player.UseFullBoot();
    player.ReachHub();
    const int64_t atFirst = player.Get<IPlayerInventoryDataManager>().Coins();
    EXPECT_EQ(restartWithMoreCoins(), atFirst + 7);
    player.SetString("MinimumLocalPersistenceVersion", "1.0");
    EXPECT_EQ(restartWithMoreCoins(), atFirst);
    EXPECT_EQ(restartWithMoreCoins(), atFirst + 7);
}

TEST_F(FullBoot, ReportsACrashWithDataFromTheWholeClient) {
    player.ExpectError("out of sap");
    player.UseFullBoot();
    player.ReachHub();
    Engine::Post([] { throw std::out_of_range("out of sap"); });
    player.WaitFor("button1");
    const std::vector<std::string> reports = CrashReportWrapper::Sdk().Reports();
    ASSERT_EQ(reports.size(), 1u);
    for (const char* part : {"Exception[out_of_range]", "Build_Environment", "sessionId", "Config Version",
                             "Asset Version", "Game Data Version", "LivesStatus", "CompletedLevels"})
        EXPECT_NE(reports[0].find(part), std::string::npos) << part;
}

}  // namespace
}  // namespace Tallow
