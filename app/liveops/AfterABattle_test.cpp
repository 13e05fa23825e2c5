#include "app/combat/PlayedBattle_testing.h"
#include "app/Events_testing.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"

namespace Tallow {
namespace {

struct AfterABattle : PlayedBattleTest {};

TEST_F(AfterABattle, TheEventsRewardFollowsTheWinWindowAndTheProgressBarHasMoved) {
    RunWeeklyEventAtOnce(player);
    player.ReachHub();
    player.Tap("joinEvent");
    auto& inventory = player.Get<IPlayerInventoryDataManager>();
    const int64_t coins = inventory.Coins();
    player.Tap("openPreview");
    player.Tap("play");
    WaitUntilRunning();
    EXPECT_FALSE(player.Get<DeeplinkHandler>().TryHandleDeeplink(DeeplinkNavigationUris::GoToSettings, {},
                                                                 DeeplinkFormat::Internal));
    PlayToTheEnd();
    player.Tap("collect");

    player.WaitFor("claimEventRewards");
    player.SavePicture("event-rewards-after-battle");
    const int64_t afterWin = inventory.Coins();
    EXPECT_GT(afterWin, coins);
    player.PressBack();
    player.Tap("claimEventRewards");
    player.WaitForScreen("preview");
    player.Tap("closePreview");
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 1 / 8");
    EXPECT_EQ(inventory.Coins(), afterWin + 100);
    player.SavePicture("event-panel-after-battle");
}

}  // namespace
}  // namespace Tallow
