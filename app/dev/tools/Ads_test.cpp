#include "app/dev/DevPlayer_testing.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "server/LocalServer.h"

namespace Tallow {

struct AdTools : DevPlayerTest {};

TEST_F(AdTools, PlayVideosAndOnlyAWholeVideoOfAPlacementPays) {
    namespace Paths = TallowDebugMenuPaths::LagoonService;
    auto waitUntilIdle = [&] {
        player.WaitUntil("an idle service", [&] {
            return player.Get<LagoonServiceController>().State() == LagoonServiceState::AcceptingRequests;
        });
    };
    auto purchases = [&] { return player.Server().Requests("store/v2/purchaseOffer").size(); };
    player.UseFullBoot();
    player.ReachHub();
    player.Run(Paths::CheckAdapters + "Engine_Rewarded_Video");
    player.WaitFor("testAd");
    player.Tap("skipAd");
    player.WaitUntilGone("testAd");

    const std::string deals = TallowDebugMenuPaths::WatchAd::CheckAdPlacements + "DailyDealRefresh";
    waitUntilIdle();
    player.Run(deals);
    player.Tap("skipAd");
    waitUntilIdle();
    EXPECT_EQ(purchases(), 0u);
    EXPECT_NE(player.Page(Paths::UnitId), "");
    EXPECT_EQ(player.Page(Paths::AdStatus), "Closed");
    player.Run(deals);
    player.WaitUntil("the reward", [&] { return purchases() == 1; });
    waitUntilIdle();
    player.Run(TallowDebugMenuPaths::WatchAd::CheckAdPlacements + "BossmawTowerEnergy");
    player.WaitUntil("the energy",
                     [&] { return player.Server().Requests("energy/v2/purchase-with-ad").size() == 1; });

    player.Run(Paths::DisableLagoonService);
    EXPECT_FALSE(player.Get<LagoonServiceController>().IsEnable);
}

}  // namespace Tallow
