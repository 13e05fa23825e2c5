#include "app/dev/DevPlayer_testing.h"
#include "client/debug/cheats/meta/api/CheatApis.h"
#include "client/debug/cheats/meta/owned/InventoryCheatController.h"
#include "client/debug/cheats/meta/owned/MockPurchases.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"
#include "server/LocalServer.h"
#include "server/PlayerFile.proto.h"
#include "server/Routes.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/dto/TosPetition.proto.h"

namespace Tallow {

namespace MenuPaths = TallowDebugMenuPaths;
using testing::HasSubstr;

struct ServerCheats : DevPlayerTest {
    void SetUp() override {
        player.UseFullBoot();
        player.ReachHub();
    }

    template <class Value>
    void Await(const std::string& what, auto read, const Value& wanted) {
        player.WaitUntil(what, [&] { return read() == wanted; });
    }
    void AwaitBalance(const std::string& alias, int64_t balance) {
        Await(alias, [&] { return Player::Get<CurrencyDataManager>().GetCurrencyBalance(alias); }, balance);
        player.Frame();
    }
    static const PlantInfo& Shooter() { return *Player::Get<PlantDataManager>().TryGetPlantInfoById(2); }

    // Returns the seconds until the purchase ends or the mock error occurs.
    float Buy(bool succeeds) {
        auto& transactions = player.Get<TransactionController>();
        struct Listener : Larkhill::Object {
            void OnComplete(bool success, PurchaseFailed, const StoreOfferInfoPtr&) { outcome = success; }
            std::optional<bool> outcome;
        } listener;
        Subscribe<&Listener::OnComplete>(transactions.OnPurchaseComplete, &listener);
        transactions.ProcessTransaction(player.Get<StoreDataManager>().GetOfferInfoByAlias("gems_100"),
                                        TransactionSource::Store);
        int frames = 0;
        player.WaitUntil("the outcome", [&] {
            return ++frames, listener.outcome || player.Get<CheatMtxServiceWrapper>().IsErrorSet() != isArmed;
        });
        while (!listener.outcome) {
            player.WaitUntil("the end", [&] { return listener.outcome || player.Sees("button1"); });
            if (!listener.outcome) player.Tap("button1");
            player.WaitUntilGone("button1");
        }
        EXPECT_EQ(listener.outcome, succeeds);
        return frames * Player::kFrameTime;
    }
    bool isArmed = false;
};

TEST_F(ServerCheats, BalancesStopAtZeroAndASkipSetsPlantsSeedsAndBalances) {
    player.Run(MenuPaths::Inventory::AddAllCurrencies, 20);
    AwaitBalance("Laurels", 20);
    AwaitBalance("Gems", 120);
    player.Run(MenuPaths::Inventory::AddCurrencyFormat.Format("Gems"), -250);
    AwaitBalance("Gems", 0);
    player.Kill();
    player.ReachHub();
    AwaitBalance("Gems", 0);

    player.Run(MenuPaths::ProgressionSkips::SkipToLevelIntendedProgress + "Level 15");
    EXPECT_TRUE(player.Get<LoadingScreenController>().IsShowing());
    Await("the skip", [] { return Player::Get<LoadingScreenController>().IsShowing(); }, false);
    AwaitBalance("Gems", 400);
    EXPECT_EQ(Shooter().CurrentLevel(), 4);
    player.Run(MenuPaths::Plants::AddSeedsSinglePlantBasePath + Shooter().Name(), 7);
    Await("seeds", [] { return Shooter().SeedCount; }, 37);
    EXPECT_THAT(player.Page(MenuPaths::InventoryInfo::AllInfoLabel),
                HasSubstr("sparkbell_seed</color>: 4\n"));

    auto& cheats = player.Get<InventoryCheatController>();
    cheats.UpdatePlantLevelCheat(Shooter(), 3, PlantUpgradeType::TacoAbilityLevel);
    Await("the level", [] { return Shooter().TacobilityLevelInfo.CurrentLevel(); }, 3);
    for (const UnlockStatus status : {UnlockStatus::ViewOnly, UnlockStatus::Locked, UnlockStatus::Usable}) {
        cheats.UpdatePlantUnlockStatusCheat(Shooter(), status);
        Await("the status", [] { return Shooter().UnlockStatus(); }, status);
    }
    player.Get<InventoryCheatApi>().RemoveItemByAlias("burrbow_seed", 99);
    Await("no seeds", [] { return Shooter().SeedCount; }, 0);

    const size_t sent = player.Server().Requests("cheat/inventory/").size();
    player.Get<InventoryCheatApi>().AddMultipleItems({"burrbow_seed", "sparkbell_seed"}, {1});
    player.Get<InventoryCheatApi>().RemoveItemById("1", 1);
    player.Wait(0.2);
    EXPECT_EQ(player.Server().Requests("cheat/inventory/").size(), sent);
    for (const char* refusal : {"mismatched list counts", "[RemoveItemById] is not yet implemented"}) {
        player.ExpectError(refusal);
        EXPECT_EQ(player.CountInLog(refusal), 1);
    }

    player.Run(MenuPaths::Inventory::ZeroCurrencies);
    AwaitBalance("Laurels", 0);
    player.Run(MenuPaths::Inventory::ResetCurrencies);
    AwaitBalance("Gems", 100);
    EXPECT_EQ(Shooter().CurrentLevel(), 1);
    EXPECT_THAT(player.Page(MenuPaths::InventoryInfo::AllInfoLabel),
                testing::Not(HasSubstr("sparkbell_seed")));
}

TEST_F(ServerCheats, ChangeEnergyFeaturesCheckpointsTutorialsAndTheServersClock) {
    const auto energy = [&] { return player.Page(MenuPaths::Energy::CurrentEnergyLabel.Format("PVP")); };
    player.Run(MenuPaths::Energy::DeductEnergyFormat.Format("PVP"), 99);
    Await("no energy", energy, "0/10");
    player.Run(MenuPaths::Energy::AddEnergyFormat.Format("PVP"), 3);
    player.Run(MenuPaths::Energy::PurchaseEnergyWithGems.Format("PVP"));
    player.Run(MenuPaths::Energy::PurchaseEnergyWithAdSkip.Format("PVP"));
    Await("more energy", energy, "10/10");
    const auto firstVersion = Larkhill::New<EnergyCheatApi>();
    firstVersion->AddEnergy("PVP", 5);
    firstVersion->DeductEnergy("PVP", 1);
    Await("the first version", energy, "14/10");
    player.Run(MenuPaths::Energy::DeductEnergyFormat.Format("PVP"), 99);
    player.Run(MenuPaths::Energy::PurchaseEnergyWithAdDisplay.Format("PVP"));
    player.WaitFor("testAd");
    Await("no energy before the end of the ad", energy, "0/10");
    Await("what the ad earns", energy, "2/10");

    player.Run(MenuPaths::DeveloperCheats::GetFeatureUnlockOverrideCheatPath("DailyDealSlot5", 15));
    Await(
        "the slot",
        [] {
            return Player::Get<FeatureUnlockDataSource>().Find(UnlockableFeature::DailyDealSlot5)->IsUnlocked;
        },
        true);

    int answers = 0;
    const auto count = [&] { ++answers; };
    constexpr int32_t kTrack = CheckpointStateDataSource::MainCheckpointTrackId;
    player.Get<CheckpointCheatApi>().SetTrackToCheckpoint(
        kTrack, 6, SetCheckpointCheatRequestV2::MinimalProgress, count);
    player.Get<CheckpointCheatApi>().RestartCheckpoint(kTrack, count);
    player.Run(MenuPaths::Donations::SetAskForSeedsCooldown, 60);
    player.Get<TutorialCheatApi>().SetTutorialCompletion("Greeting", true, count);
    Await("the answers", [&] { return answers; }, 3);
    EXPECT_EQ(player.Get<CheckpointStateDataSource>().GetCurrentCheckpoint(kTrack), 6);
    EXPECT_TRUE(player.Get<TutorialStateDataSource>().IsTutorialComplete("Greeting"));
    EXPECT_EQ(player.Server().Requests("groups/v2/cheat/").size(), 1u);

    player.Get<TimeCheatApi>().SetTimeOffset(300);
    player.Get<CheckpointCheatApi>().RestartCheckpoint(kTrack, count);
    Await("the clock", [&] { return answers; }, 4);
    EXPECT_NEAR((player.Get<IServerClock>().Now() - DateTime::UtcNow()).TotalSeconds(), 300, 5);
}

TEST_F(ServerCheats, WorkWithoutTheListOfLevels) {
    player.Quit();
    player.Start();
    player.ExpectError("cheatable-levels");
    player.Server().Script("cheat/gamedata/v1/cheatable-levels", {GameServer::Response{404}});
    player.ReachHub();
    player.Run(MenuPaths::Inventory::AddCurrencyFormat.Format("Gems"), 1);
    AwaitBalance("Gems", 101);
    EXPECT_THAT(DevPlayer::Paths(MenuPaths::ProgressionSkips::MenuPath), testing::IsEmpty());

    player.Run(MenuPaths::ToastSystem::ShowToastPath + "SeedsDonated");
    EXPECT_THAT(player.Read("toastText"), HasSubstr(Shooter().Name() + " from Test Player name"));
    player.Run(MenuPaths::RateMyApp::TriggerRateMyAppFlow);
    player.Tap("dislikeGame");
    player.Tap("denyFeedback");
    player.Run(MenuPaths::QuickStore::ShowOutOfCurrencyGems, 50);
    player.WaitFor("quickOffers");
    player.SavePicture("cheats-quick-store");
}

TEST_F(ServerCheats, AMockPurchaseIsNotGrantedAndTheNextPurchaseIsReal) {
    for (const char* part : {"Mtx", "KestrelPurchaseService", "TallowClient", "ErrorRouter"})
        player.ExpectError(part);
    EXPECT_EQ(DevPlayer::Paths(MenuPaths::Store::MockErrors).size(), 12u);
    const std::pair<const char*, float> errors[] = {
        {"BILLING_NOT_AVAILABLE", 0}, {"USER_CANCELED", 1}, {"UNABLE_TO_CONSTRUCT_REQUEST", 2.5}};
    isArmed = true;
    for (const auto& [error, seconds] : errors) {
        player.Run(MenuPaths::Store::MockErrors + error);
        EXPECT_NEAR(Buy(false), seconds, 0.2) << error;
    }
    isArmed = false;
    EXPECT_EQ(player.Server().Requests("store/v2/purchaseMTXOffer").size(), 0u);
    AwaitBalance("Gems", 100);
    Buy(true);
    AwaitBalance("Gems", 200);

    player.Run(DevPlayer::Paths(MenuPaths::Store::PendingTransactions).at(0));
    Buy(false);
    player.Wait(1);
    AwaitBalance("Gems", 200);
    const auto recovered = KestrelBridge_MTX::GetRecoveredTransactions();
    ASSERT_EQ(recovered.size(), 1u);
    KestrelMtxCheatTransactionWrapper pending{KestrelMtxTransactionWrapper(recovered[0])};
    EXPECT_EQ(pending.GetTimestamp(), recovered[0]->GetTimestamp());
    pending.OverrideTimestamp = 5;
    EXPECT_EQ(pending.GetTimestampInMs(), 5000);

    auto& wrapper = player.Get<CheatMtxServiceWrapper>();
    player.Run(MenuPaths::Store::MockErrors + "USER_CANCELED");
    EXPECT_TRUE(wrapper.PurchaseItem("first", {}, {})->IsNull());
    EXPECT_FALSE(wrapper.PurchaseItem("second", {}, {})->IsNull());
}

TEST_F(ServerCheats, AMockErrorChosenDuringARealPurchaseWaitsForTheNextOne) {
    player.Get<TransactionController>().ProcessTransaction(
        player.Get<StoreDataManager>().GetOfferInfoByAlias("gems_100"), TransactionSource::Store);
    player.Run(MenuPaths::Store::MockErrors + "USER_CANCELED");
    AwaitBalance("Gems", 200);
    EXPECT_TRUE(player.Get<CheatMtxServiceWrapper>().IsErrorSet());
}

TEST_F(ServerCheats, AMockErrorChosenDuringAMockPurchaseEndsThatPurchase) {
    for (const char* part : {"Mtx", "KestrelPurchaseService", "TallowClient", "ErrorRouter"})
        player.ExpectError(part);
    player.Run(MenuPaths::Store::MockErrors + "UNABLE_TO_CONSTRUCT_REQUEST");
    player.Get<TransactionController>().ProcessTransaction(
        player.Get<StoreDataManager>().GetOfferInfoByAlias("gems_100"), TransactionSource::Store);
    player.Run(MenuPaths::Store::MockErrors + "USER_CANCELED");
    player.WaitUntil("the end of the purchase",
                     [&] { return !player.Get<CheatMtxServiceWrapper>().IsErrorSet(); });
}

TEST(CheatRows, RefuseInvalidParameters) {
    using namespace GameServer;
    const std::pair<std::string, TextMap> cases[] = {
        {"cheat/inventory/v1/addCurrencyCheat", {{"currencyAlias", "Pearls"}, {"count", "1"}}},
        {"cheat/inventory/v1/addCurrencyCheat", {{"currencyAlias", "Gems"}, {"count", "1x"}}},
        {"cheat/inventory/v1/addCurrencyCheat",
         {{"currencyAlias", "Gems"}, {"count", "9223372036854775807"}}},
        {"cheat/inventory/v1/removeItemCheat", {{"itemAlias", "nothing"}, {"count", "1"}}},
        {"cheat/inventory/v1/updateItemAttributeCheat", {{"itemId", "nothing"}}},
        {"cheat/energy/v2/add", {}},
        {"cheat/checkpoint/v2/restart-checkpoint", {}},
        {"tutorial/v1/cheat/set-tutorial-completion", {}},
        {"unlocked-features/v2/cheat/grant-unlock", {{"featureId", "7"}}},
        {"player-progression/v2/cheat/progress-to-level", {{"level", "6"}}},
        {"time/v1/setOffsetTime", {}},
    };
    const std::vector<Route> routes = AllRoutes();
    for (const auto& [path, query] : cases) {
        const auto route = std::ranges::find(routes, path, &Route::path);
        ASSERT_NE(route, routes.end()) << path;
        EXPECT_EQ(route->access, Access::Developer) << path;
        const GameServer::Request request{"POST", path, query, {}, ""};
        World world;
        PlayerFile file;
        Call call{request, *route, world, "1", &file};
        EXPECT_THROW(route->handler(call), Refusal) << path;
    }
}

}  // namespace Tallow
