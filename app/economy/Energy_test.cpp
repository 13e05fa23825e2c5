#include "app/Player_testing.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/economy/api/InventoryApi.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/energy/EnergyApi.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/economy/energy/EnergyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/economy/offers/OfferDataSource.h"
#include "client/meta/economy/resources/InventoryResourceUtils.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/store/pinatas/PinataOpeningStateTracker.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/UIActionRegistry.h"
#include "engine/platform/Links.h"
#include "sdk/kestrel/Control.h"
#include "server/LocalServer.h"
#include "server/owned/EnergyPools.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"

namespace Tallow {
namespace {

constexpr char kPurchase[] = "energy/v2/purchase";

struct Energy : PlayerTest {
    Energy() { player.UseFullBoot(); }

    // Changes the server's data, and restarts the game to load it.
    void ChangeOnServer(int32_t gems, int32_t units) {
        if (!player.IsRunning()) player.ReachHub();
        const std::string id = Player::Get<IBackendAuthenticationProvider>().UserId();
        player.Server().Change([&](GameServer::World& world) {
            GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, id);
            GameServer::Owned(file).AddCurrency("Gems", gems);
            GameServer::EnergyPools(file, world.Now()).AddUnits("PVP", units);
            GameServer::PlayerStore::Save(world.dataFolder, id, file);
        });
        player.Quit();
        player.ReachHub();
    }
    static EnergyInfo& Pool() {
        return *Player::Get<EnergyController>().TryGetEnergyByEnergyTypeString("PVP");
    }
    static std::pair<int, int> GemsAndUnits() {
        return {Player::Get<CurrencyDataSource>().GetCurrencyBalance("Gems"),
                Pool().CalculateCurrentEnergy()};
    }
    void WaitUntilVideosCanBeWatched() {
        player.WaitUntil("an idle service", [] {
            return Player::Get<LagoonServiceController>().State() == LagoonServiceState::AcceptingRequests;
        });
    }
    bool Finish(const std::function<void(Larkhill::Callback<bool>)>& purchase) {
        std::optional<bool> result;
        purchase([&](bool isBought) { result = isBought; });
        PlayerFiles::Flush();  // writes the request to the disk before the answer can remove it
        player.WaitUntil("the answer", [&] { return result.has_value(); });
        return *result;
    }
};

TEST_F(Energy, CanBeBoughtForGemsOnAScreenThatCountsDown) {
    ChangeOnServer(0, -10);
    BeaconLog telemetry;
    EXPECT_EQ(player.Read("purse/gems"), "100");
    player.SavePicture("energy-home");
    player.Tap("purse/energy");
    EXPECT_EQ(player.Read("energyLeft"), "0 / 10");
    EXPECT_EQ(player.Read("energyCost"), "20");
    player.SavePicture("energy-screen");

    player.Server().Script(kPurchase, {.delivery = GameServer::Delivery::Dropped});
    player.Server().Script(kPurchase, {GameServer::Response{}});
    for (int tap = 0; tap < 2; ++tap)
        ActionDispatcher(Player::Get<IUIActionRegistry>(), "BuyEnergyWithGems").TriggerAction();
    player.WaitUntil("the energy", [&] { return Pool().CalculateCurrentEnergy() > 0; });
    player.Wait(1);
    EXPECT_EQ(player.Server().Requests(kPurchase).size(), 3u);
    EXPECT_EQ(player.Read("energyLeft"), "5 / 10");
    EXPECT_EQ(player.Read("energyCost"), "40");
    EXPECT_EQ(player.Read("purse/gems"), "80");

    const std::string countdown = player.Read("nextEnergy");
    player.Wait(2);
    EXPECT_NE(player.Read("nextEnergy"), countdown);
    player.Skip(600);
    player.Wait(0.2);
    EXPECT_EQ(player.Read("energyLeft"), "6 / 10");

    Player::Get<PinataOpeningStateTracker>().StartOpeningPinata();
    player.Tap("buyEnergy");
    player.WaitFor("option1");
    EXPECT_EQ(player.Read("message"), "+5 for 40 gems. Energy also comes back by itself.");
    player.SavePicture("energy-confirmation");
    player.Tap("option1");
    player.WaitUntilGone("nextEnergy");
    EXPECT_EQ(player.Read("purse/gems"), "80");
    Player::Get<PinataOpeningStateTracker>().FinishOpeningPinata();
    player.Wait(1);
    EXPECT_EQ(player.Read("purse/gems"), "40");
    EXPECT_FALSE(player.Sees("buyEnergy")) << "nothing is sold to whoever has enough";
    player.SavePicture("energy-full");
    player.PressBack();
    player.WaitForScreen("noPopup");
    EXPECT_EQ(player.Read("purse/energy"), "11");

    std::string choices;
    for (const JsonNode& event : telemetry.Named("soc_message"))
        if (event["content"].Value() == "PVP") choices += event["option"].Value();
    EXPECT_EQ(choices, "GemsGemsCancel");
}

TEST_F(Energy, HoldsItsScreenUntilThePurchaseIsAnswered) {
    ChangeOnServer(0, -10);
    player.Server().Script(kPurchase, {.delivery = GameServer::Delivery::HeldBack});
    player.Tap("purse/energy");
    player.Tap("buyEnergy");
    player.Tap("option1");
    player.WaitUntil("the purchase", [&] { return !player.Server().Requests(kPurchase).empty(); });
    player.PressBack();
    Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoTo("settings"));
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
    player.Wait(1);
    // The screen must stay open until the server answers, or else the player could try to buy a second time.
    EXPECT_TRUE(player.IsOn("energy"));
    player.Server().ReleaseHeld();
    player.WaitUntil("the energy", [&] { return Pool().CalculateCurrentEnergy() > 0; });
    player.Wait(0.5);
    player.PressBack();
    player.WaitForScreen("noPopup");
}

// The video may never arrive, for example without a network.
TEST_F(Energy, LetsThePlayerLeaveItsScreenWhileAVideoIsOnItsWay) {
    ChangeOnServer(0, -10);
    WaitUntilVideosCanBeWatched();
    Kestrel::Control::HoldReplies(true);
    player.Tap("purse/energy");
    player.Tap("watchForEnergy");
    player.WaitFor("waitSpinner");
    player.PressBack();
    player.WaitForScreen("noPopup");
    EXPECT_FALSE(player.Sees("waitSpinner"));
    Kestrel::Control::HoldReplies(false);
    WaitUntilVideosCanBeWatched();
    EXPECT_FALSE(player.Sees("testAd")) << "the player would get nothing for it";
}

TEST_F(Energy, ArrivesAfterAVideoDuringWhichThePlayerFollowsALink) {
    ChangeOnServer(0, -10);
    WaitUntilVideosCanBeWatched();
    const int32_t energy = Pool().CalculateCurrentEnergy();
    player.Tap("purse/energy");
    player.Tap("watchForEnergy");
    player.WaitFor("testAd");
    Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoTo("settings"));
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
    player.WaitUntilGone("testAd");
    player.WaitUntil("the energy", [&] { return Pool().CalculateCurrentEnergy() > energy; });
}

TEST_F(Energy, TheQuestionWhetherToBuyItClosesWhenTheBuyButtonDisappears) {
    ChangeOnServer(0, -10);
    const auto openQuestion = [this] {
        player.Tap("purse/energy");
        player.Tap("buyEnergy");
        player.WaitFor("option1");
    };
    openQuestion();
    Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoTo("settings"));
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
    player.WaitForScreen("settings");
    player.WaitUntilGone("option1");

    player.PressBack();
    openQuestion();
    player.Skip(10 * 3600);  // until the pool is full
    player.WaitUntilGone("option1");
}

TEST_F(Energy, IsBoughtOnceOrNotAtAllAfterAKillAtAnyWrite) {
    ChangeOnServer(0, -10);
    std::vector<std::pair<int, int>> found;
    player.KillAtEachWrite(
        [&] {
            Finish([](auto done) {
                Player::Get<EnergyController>().PurchaseEnergy("PVP", EnergyPurchaseMethod::Gems,
                                                               std::move(done));
            });
        },
        [&] {
            player.ReachHub();
            found.push_back(GemsAndUnits());
        });
    const std::pair before(100, 0), after(80, 5);
    // `found` has the state before each write, and the state at the end. There are at least three writes: the
    // client stores the request, the server stores the purchase, and the client removes the request.
    ASSERT_GE(found.size(), 4u);
    EXPECT_EQ(found.front(), before);
    // Once the request is on the disk, even if only in a journal, the next start completes the purchase. At
    // most three kills come before that, and leave no purchase.
    const auto requested = std::ranges::find(found, after);
    EXPECT_THAT(std::span(found.begin(), requested),
                testing::AllOf(testing::SizeIs(testing::Le(3)), testing::Each(before)));
    EXPECT_THAT(std::span(requested, found.end()),
                testing::AllOf(testing::SizeIs(testing::Ge(2)), testing::Each(after)));
}

TEST_F(Energy, ARefusedPurchaseStaysRefusedWhenItIsReplayed) {
    player.ExpectError("ServerApi");
    ChangeOnServer(-90, -10);
    int32_t missing = 0;
    EXPECT_FALSE(
        Player::Get<EnergyController>().CanPurchaseEnergy("PVP", EnergyPurchaseMethod::Gems, &missing));
    EXPECT_EQ(missing, 10);
    EXPECT_FALSE(Finish(
        [](auto done) { Player::Get<IEnergyApi>().BuyEnergyWithGems("PVP", 20, 5, std::move(done)); }));
    ChangeOnServer(90, 0);
    EXPECT_EQ(player.Server().Requests(kPurchase).size(), 1u);
    EXPECT_EQ(GemsAndUnits(), std::pair(100, 0));
}

TEST_F(Energy, ARetryFromTheDialogBuysOnceWithoutASecondCallback) {
    for (const char* part : {"Http", "ErrorRouter", kPurchase})
        player.ExpectError(part);
    ChangeOnServer(0, -10);
    player.Server().Script(kPurchase, {GameServer::Response{500}}, 3);
    std::vector<bool> outcomes;
    Player::Get<EnergyController>().PurchaseEnergy("PVP", EnergyPurchaseMethod::Gems,
                                                   [&](bool isBought) { outcomes.push_back(isBought); });
    player.WaitFor("button1");
    player.Tap(player.Read("button1") == "Try again" ? "button1" : "button2");
    player.WaitUntil("the energy", [&] { return Pool().CalculateCurrentEnergy() > 0; });
    player.Wait(0.5);
    EXPECT_EQ(GemsAndUnits(), std::pair(80, 5));
    EXPECT_THAT(outcomes, testing::ElementsAre(false));

    // An unknown pool does not keep the client from updating the others.
    player.ExpectError("No static energy defined for Steam!");
    google::protobuf::RepeatedPtrField<EnergyStatus> statuses;
    for (const char* type : {"Steam", "PVP"}) {
        EnergyStatus& status = *statuses.Add();
        status.SetEnergyType(type);
        status.SetCurrentUnits(12);
    }
    Player::Get<EnergyDataSource>().ParseEnergyStatuses(statuses);
    EXPECT_EQ(player.CountInLog("No static energy defined for Steam!"), 1);
    EXPECT_EQ(Pool().CalculateCurrentEnergy(), 12);
}

TEST_F(Energy, TooFewGemsOpenTheQuickStoreIfTheBootHasIt) {
    ChangeOnServer(-81, -10);
    player.Tap("purse/energy");
    player.Tap("buyEnergy");
    player.Tap("option1");
    player.WaitForScreen("outOfCurrency");
    player.Quit();

    player.SetThrottle("QuickStoreEnabled", false);
    player.ReachHub();
    player.Tap("purse/energy");
    player.Tap("buyEnergy");
    player.Wait(1);
    EXPECT_FALSE(player.IsOn("outOfCurrency"));
    EXPECT_THAT(player.Server().Requests(kPurchase), testing::IsEmpty());
}

TEST_F(Energy, CanBePaidByAVideoAndASoftRebootDuringAVideoIsHarmless) {
    player.SetLocale("es_ES");
    ChangeOnServer(0, -10);
    WaitUntilVideosCanBeWatched();
    const int32_t energy = Pool().CalculateCurrentEnergy(), watches = Pool().RemainingAdWatches();
    const auto startVideo = [&] {
        player.Wait(1);
        player.Tap("watchForEnergy");
        player.WaitFor("testAd");
    };
    player.Tap("purse/energy");
    startVideo();
    player.Tap("skipAd");
    startVideo();
    player.SoftReboot();
    player.ReachHub();
    WaitUntilVideosCanBeWatched();
    EXPECT_FALSE(player.Sees("testAd"));
    EXPECT_EQ(Pool().CalculateCurrentEnergy(), energy);

    player.Tap("purse/energy");
    player.Wait(1);
    player.SavePicture("ads-energy");
    startVideo();
    player.WaitUntil("the energy", [&] { return Pool().CalculateCurrentEnergy() > energy; });
    EXPECT_EQ(Pool().RemainingAdWatches(), watches - 1);
    WaitUntilVideosCanBeWatched();
}

TEST_F(Energy, APoolHasOneTimerAndOneReminder) {
    ChangeOnServer(0, -2);
    struct : Larkhill::Object, ILocalNotificationScheduler {
        void Hear(EnergyInfo&) { ++updates; }
        std::string ScheduleLocalNotification(const std::string& title, const std::string&, DateTime date,
                                              std::optional<std::string>) override {
            reminders[title] = date;
            return {};
        }
        void CancelNotification(const std::string&) override {}
        int updates = 0;
        std::map<std::string, DateTime> reminders;
    } listener;
    auto& controller = Player::Get<EnergyController>();
    const TimeSpan missing = *Pool().TryCalculateTimeForFull() - Player::Get<MutableTimeProvider>().Now();
    for (int hoursAhead : {0, 20}) {
        player.TurnClock(hoursAhead * 3600);
        for (const auto& registration : Player::Get<ILocalNotificationManager>().NotificationRegistry())
            if (registration.Context == &controller) registration.Callback(listener);
        ASSERT_THAT(listener.reminders, testing::ElementsAre(testing::Pair("Full of energy!", testing::_)));
        EXPECT_NEAR((listener.reminders["Full of energy!"] - DateTime::UtcNow()).TotalSeconds(),
                    missing.TotalSeconds(), 5)
            << "the device rings by its own clock";
    }
    player.TurnClock(-20 * 3600);

    for (int status = 0; status < 10; ++status)
        Player::Get<EnergyDataSource>().ParseEnergyStatuses({});
    Larkhill::Subscribe<&decltype(listener)::Hear>(controller.EnergyUpdated, &listener);
    for (int tick = 0; tick < 4; ++tick)
        player.Skip(601);
    EXPECT_EQ(listener.updates, 2);
    EXPECT_EQ(Pool().GetDefaultEnergyCostInfo(nullptr)->OfferStatus(), OfferStatus::Available);
    EXPECT_EQ(controller.TryGetEnergyByCommonType(CommonEnergyType::BossmawTower)->EnergyType(),
              "BossmawTower");
}

TEST_F(Energy, CanAlsoBeBoughtByTheFirstVersionOfTheCalls) {
    player.ReachHub();
    const auto firstVersion = Larkhill::New<EnergyApi>();
    EXPECT_TRUE(Finish([&](auto done) { firstVersion->BuyEnergyWithGems("PVP", 20, 5, std::move(done)); }));
    EXPECT_TRUE(Finish([&](auto done) { firstVersion->BuyEnergyWithAd("PVP", std::move(done)); }));
    EXPECT_EQ(GemsAndUnits(), std::pair(80, 17));
}

// The game itself never calls FetchInventory or FetchOffers, because items, balances and upgrade offers come
// with the player's state.
TEST_F(Energy, TheInventoryAndTheOffersCanBeFetchedSeparately) {
    player.ReachHub();
    struct : Larkhill::Object {
        void OnInventory(const InventoryResponse&) {
            gems = Player::Get<CurrencyDataSource>().GetCurrencyBalance("Gems");
        }
        void OnOffers(const OffersResponse&) {
            hasOffers = !Player::Get<OfferDataManager>().Offers().empty();
        }
        int64_t gems = 0;
        bool hasOffers = false;
    } heard;
    Player::Get<CurrencyDataSource>().Override({});
    Player::Get<OfferDataSource>().Override({});
    const auto api = Larkhill::New<InventoryApi>();
    Larkhill::Subscribe<&decltype(heard)::OnInventory>(api->OnGetInventory, &heard);
    Larkhill::Subscribe<&decltype(heard)::OnOffers>(api->OnGetOffers, &heard);
    api->FetchInventory();
    api->FetchOffers();
    player.WaitUntil("both answers", [&] { return heard.hasOffers; });
    EXPECT_EQ(heard.gems, 100);
    const std::pair<InventoryResourceId, int64_t> balances[] = {{{::CurrencyAlias, "Gems"}, 100},
                                                                {{::ItemAlias, "burrbow_SEED"}, 14},
                                                                {{::ItemAlias, "seed_pinata"}, -1},
                                                                {{::ItemId, "pinata"}, 0},
                                                                {{::ItemAlias, "burrbow"}, -1}};
    for (const auto& [id, balance] : balances)
        EXPECT_EQ(InventoryResourceUtils::GetBalance(id, Player::Get<CurrencyDataManager>(),
                                                     Player::Get<PlantDataManager>()),
                  balance)
            << id.Value;

    player.ExpectError("ServerApi");
    player.Server().Script("inventory/v2/getOffers", {GameServer::Response::Error(400, 17)});
    api->FetchOffers();
    player.Tap("button1");
    player.WaitUntilGone("button1");
    EXPECT_EQ(player.Read("purse/gems"), "100") << "an offer that has expired is no reason to start again";
}

TEST_F(Energy, IsNotShownByTheShippedBoot) {
    player.UseFullBoot(false);
    player.ReachHub();
    EXPECT_FALSE(player.Sees("purse/gems") || player.Sees("purse/energy"));
    player.Navigate("show_energy");
    player.WaitForScreen("noPopup");
}

TEST_F(Energy, HasAScreenInEveryLanguage) {
    for (const std::string locale : {"es_ES", "ru_RU"}) {
        player.SetLocale(locale);
        ChangeOnServer(-45, -3);
        player.Tap("purse/energy");
        player.WaitFor("nextEnergy");
        player.SavePicture("energy-screen-" + locale);
        player.Quit();
    }
}

}  // namespace
}  // namespace Tallow
