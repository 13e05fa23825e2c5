// Tests the store apart from purchases: bad data, remote switches, links, badges and reminders.

#include "app/store/Store_testing.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/liveops/notifications/LocalNotifications.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/screen/FindSeedsOfferUnavailableData.h"
#include "client/meta/store/screen/StoreMenuState.h"
#include "client/meta/store/screen/StoreNavigationUris.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"
#include "engine/fields/Template.h"
#include "engine/pointer/Hand.h"
#include "engine/text/Label.h"
#include "sdk/kestrel/Control.h"
#include "server/LocalServer.h"
#include "server/OfferFile.proto.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/OfferTrackingRequestDTO.proto.h"

namespace Tallow {
namespace {

using StoreNavigationUris::StoreSection;

struct StoreUpkeep : StoreTest {
    void Switch(std::string_view throttle, bool isOn) {
        player.Get<ServerNamedValueLayer>().Throttles.SetValue(throttle,
                                                               NamedValueUtils::GetThrottleStatus(isOn));
        player.Wait(0.3);
    }

    bool Follow(const std::string& link) {
        std::optional<bool> outcome;
        player.Get<DeeplinkHandler>().TryHandleDeeplink(
            link, [&](bool isDone) { outcome = isDone; }, DeeplinkFormat::Internal);
        player.WaitUntil("the link's end", [&] { return outcome.has_value(); });
        player.Wait(0.5);
        return *outcome;
    }

    size_t Fetches() { return player.Server().Requests("store/v2/offers").size(); }
};

TEST_F(StoreUpkeep, TheShippedBootHasNoStore) {
    player.UseFullBoot(false);
    player.ReachHub();
    EXPECT_FALSE(player.Sees("openStore"));
    EXPECT_FALSE(player.Get<DeeplinkHandler>().CanHandleDeeplink(StoreNavigationUris::GoToStore()));
}

TEST_F(StoreUpkeep, BadDataHidesOnlyItsOwnOffer) {
    for (const char* part : {"Failed to parse attribute", "SKU not found on an mtx offer : acorns_500",
                             "Refresh Catalog Failed"})
        player.ExpectError(part);
    ChangeOffer("crate_tonics", [](GameServer::OfferEntry& offer) {
        (*offer.MutableAttributes())["purchaseLimit"] = "many";
    });
    ChangeOffer("acorns_500",
                [](GameServer::OfferEntry& offer) { offer.MutablePrices()->Mutable(0)->SetCurrency("MTX"); });
    player.Start();
    player.Frame();
    Kestrel::Control::FailNext("MTX_refreshAvailableCatalogItems", 20021, "KestrelMTXError", 2);
    OpenStore();
    EXPECT_TRUE(player.Sees(Card("crate_tonics") + "/sold"));
    EXPECT_FALSE(player.Sees(Card("crate_tonics") + "/buy"));
    EXPECT_FALSE(Shows("acorns_500"));
    EXPECT_FALSE(player.Sees("gemPacks/slots"));
    EXPECT_FALSE(Shows("bundle_starter"));

    player.Tap("storeGems");
    player.WaitFor("noOffers");
    player.PressBack();
    TapBuy("acorns_1500");
    player.Tap("cancelPurchase");
    ExpectInputWorks();
    EXPECT_EQ(player.Read(Card("gems_100") + "/price"), "$0.99") << "the next visit has asked again";
}

TEST_F(StoreUpkeep, AnEmptyCatalogueHidesOnlyOffersForMoney) {
    player.Start();
    player.Frame();
    const ReplacedEntry catalogue(sdk.MTX_getAvailableCatalogItems, [] {
        return static_cast<KestrelNativeCatalogItem**>(std::calloc(1, sizeof(void*)));
    });
    OpenStore();
    EXPECT_FALSE(Shows("gems_100") || Shows("bundle_starter"));
    TapBuy("acorns_500");
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(Balance("Coins"), 900);
    ExpectInputWorks();
}

TEST_F(StoreUpkeep, ThrottlesHideSectionsAndCloseTheStoreAfterAPurchase) {
    player.SetThrottle("StoreCoinsSectionEnabled", false);
    OpenStore();
    EXPECT_FALSE(Shows("acorns_500"));
    Switch("StoreCoinsSectionEnabled", true);

    // The offer is disabled while its video runs.
    player.Tap("refreshDeals");
    player.WaitFor("testAd");
    Switch("DailyDealsRefreshAdsEnabled", false);
    player.Tap("skipAd");
    player.Tap("featured/_next");
    player.Wait(1);
    EXPECT_TRUE(Engine::Hand::CanTouch(Card("bundle_starter") + "/buy")) << "the carousel turns again";

    Switch("StoreDailyDealSectionEnabled", false);
    EXPECT_TRUE(Shows("acorns_500"));
    EXPECT_FALSE(Shows("gift_acorns"));
    for (const StoreSectionInfoPtr& section : player.Get<StoreDataManager>().GetStoreSectionInfos())
        EXPECT_EQ(section->SlotInfos()[0]->Status() == SlotStatus::Hidden,
                  section->ContainsOffer("deals_refresh"));

    Kestrel::Control::HoldReplies(true);
    TapBuy("gems_100");
    player.Wait(0.5);
    Switch("StoreEnabled", false);
    EXPECT_TRUE(player.IsOn("store"));
    EXPECT_FALSE(player.Get<DeeplinkHandler>().IsDeeplinkingAllowed());
    Kestrel::Control::HoldReplies(false);
    AcceptThanks();
    player.WaitForScreen("home");

    player.ExpectError("Store Not Available");
    int refusals = 0;
    const auto count = [&](const TallowError& error) {
        refusals += error.IsCode(ClientErrorCode::StoreNotAvailable);
    };
    player.Get<StoreController>().FetchStoreOffers(count);
    player.Get<StoreController>().GrantLagoonStoreOffers({}, count);
    EXPECT_EQ(refusals, 2);
    EXPECT_EQ(Fetches(), 0u);
    Switch("StoreEnabled", true);
    player.Wait(1);
    EXPECT_GE(Fetches(), 1u);
    ExpectInputWorks();
}

TEST_F(StoreUpkeep, RequestsForARefreshCollapseAndAnUnlockOpensTheFourthSlot) {
    player.ReachHub();
    ChangePlayer([](GameServer::PlayerFile& file) {
        auto& unlocked = *file.MutableState()->MutableUnlockedFeatureGameState()->MutableUnlockedFeatures();
        unlocked.erase(std::ranges::find(unlocked, 14));
    });
    player.Quit();
    OpenStore();
    EXPECT_TRUE(player.Sees("lockedSlot"));
    const auto ask = [&] {
        for (int i = 0; i < 3; ++i)
            player.Get<GameEventManager>().Broadcast(GameEvents::PlayerProgression::PlayerLevelUpdated);
        player.Wait(0.3);
    };
    player.Server().Script("store/v2/offers", {.delivery = GameServer::Delivery::HeldBack});
    ask();
    player.WaitUntil("the first fetch", [&] { return Fetches() == 1; });
    ask();
    ask();
    EXPECT_EQ(Fetches(), 1u);
    player.Server().ReleaseHeld();
    player.WaitUntil("the second fetch", [&] { return Fetches() == 2; });
    player.Wait(1);
    EXPECT_EQ(Fetches(), 2u);

    UnlockFeature(14);
    Fetch();
    EXPECT_EQ(player.Read(Card("seeds_gourdling") + "/price"), "200");
    EXPECT_FALSE(player.Sees("lockedSlot"));
    player.WaitUntil("the fetch after the unlock", [&] { return Fetches() == 4; });
    player.Wait(1);
    EXPECT_EQ(Fetches(), 4u);
}

TEST_F(StoreUpkeep, PlayersFromBeforeTheFourthDealExistedGetItsSlot) {
    player.ReachHub();
    ChangePlayer([](GameServer::PlayerFile& file) {
        auto& unlocked = *file.MutableState()->MutableUnlockedFeatureGameState()->MutableUnlockedFeatures();
        unlocked.erase(std::ranges::find(unlocked, 14));
        file.MutableCounters()->erase("progress/fourthDeal");
    });
    player.Quit();
    OpenStore();
    EXPECT_FALSE(player.Sees("lockedSlot"));
}

TEST_F(StoreUpkeep, LinksScrollToASectionSelectAnOfferOrReportThatItHasEnded) {
    using namespace StoreNavigationUris;
    player.ReachHub();
    EXPECT_TRUE(Follow(GetGoToStoreSectionAction(StoreSection::Coins)));
    EXPECT_TRUE(Engine::Hand::CanTouch(Card("acorns_500") + "/buy"));
    for (int section = 0; section <= int(StoreSection::Arena); ++section)
        EXPECT_TRUE(Follow(GetGoToStoreSectionAction(StoreSection(section)))) << section;

    EXPECT_FALSE(Follow(CreateGoToStoreSectionAndSelectOffer(StoreSection::DailyDeals, "DailyDeal3")))
        << "it is locked";
    EXPECT_TRUE(Follow(CreateGoToStoreSectionAndSelectOffer(StoreSection::DailyDeals, "seeds_burrbow")));
    player.WaitFor("confirm");

    // The offer ends while its confirmation is open.
    ChangeOffer("seeds_burrbow", [](GameServer::OfferEntry& offer) { offer.SetOnlyWhenGranted(true); });
    Fetch();
    player.WaitFor("offerGone");
    player.PressBack();
    player.WaitForScreen("noPurchase");

    player.Get<IGlobalDataTransfer>().GiveData(FindSeedsOfferUnavailableData{"UNIT_NAME_BURRBOW"});
    for (const char* start : {"No Burrbow seeds", "This offer"}) {
        EXPECT_TRUE(Follow(CreateGoToStoreSectionAndShowOfferUnavailable(StoreSection::DailyDeals)));
        EXPECT_THAT(player.Read("unavailable"), testing::StartsWith(start));
        player.SavePicture("store-unavailable");
        player.Tap("closeUnavailable");
        player.WaitUntilGone("unavailable");
    }
    ExpectInputWorks();
}

TEST_F(StoreUpkeep, OffersThatTheCarouselNeverShowedStayNew) {
    const auto statusOf = [&](const char* alias) {
        return player.Get<StoreDataManager>().GetOfferInfoByAlias(alias)->ViewStatus();
    };
    const auto visit = [&](const std::function<void()>& play) {
        OpenStore();
        play();
        player.Tap("closeStore");
        player.WaitForScreen("home");
        player.Wait(0.3);
    };
    player.ReachHub();
    player.WaitFor("storeBadge/badge/_berry");
    visit([] {});
    EXPECT_EQ(statusOf("bundle_harvest"), OfferViewStatus::Unchanged);
    EXPECT_EQ(statusOf("bundle_starter"), OfferViewStatus::New);
    EXPECT_EQ(statusOf("deals_refresh"), OfferViewStatus::NotTracked);
    EXPECT_TRUE(player.Sees("storeBadge/badge/_berry"));
    visit([] {});
    EXPECT_TRUE(player.Sees("storeBadge/badge/_berry")) << "a second visit changes nothing";

    visit([&] {
        player.Tap("featured/_next");
        player.Wait(1);
        player.Tap(Card("bundle_starter") + "/buy");
        ConfirmPayment();
        AcceptThanks();
        player.SavePicture("store-bundle-sold");
        TapBuy("gift_acorns");
        AcceptThanks();
    });
    EXPECT_FALSE(player.Sees("storeBadge/badge/_berry"));
    ChangeOffer("acorns_500",
                [](GameServer::OfferEntry& offer) { offer.MutablePrices()->Mutable(0)->SetAmount(35); });
    Fetch();
    EXPECT_EQ(statusOf("acorns_500"), OfferViewStatus::Changed);
    EXPECT_EQ(player.Read("storeBadge/badgeCount"), "1");

    player.Quit();
    OpenStore();
    EXPECT_TRUE(player.Sees(Card("bundle_starter") + "/sold"));
}

TEST_F(StoreUpkeep, AQuickStoreSellsTheGemsThatItsOwnOfferCosts) {
    BeaconLog beacons;
    OpenStore();
    player.Tap("storeAcorns");
    player.WaitFor("quickOffers");
    player.Wait(0.5);
    player.SavePicture("store-quick");
    player.Wait(1);
    player.Hand().PressKey(Engine::Key::Enter);  // must neither buy nor close anything
    TapBuy("acorns_1500");
    EXPECT_EQ(player.Read("missing"), "Gems: you need 10 more.");
    player.PressBack();
    player.WaitUntilGone("missing");
    TapBuy("acorns_500");
    player.Tap("cancelPurchase");
    player.WaitForScreen("noPurchase");
    TapBuy("acorns_500");
    player.Tap("confirm");
    AcceptThanks();
    player.WaitUntilGone("quickOffers");
    EXPECT_EQ(Balance("Coins"), 900);

    std::string told;
    for (const JsonNode& event : beacons.Named("message"))
        if (event["type"].Value().ends_with("quickstore"))
            told +=
                event["type"].Value() + " " + event["content"].Value() + " " + event["option"].Value() + ", ";
    EXPECT_EQ(told,
              "out_of_currency_quickstore Gems cancel, persistent_quickstore Coins purchase_with_currency, ");

    player.Get<GameEventManager>().Broadcast(GameEvents::OpenOutOfCurrencyQuickStore, {"Beakers", 3});
    player.WaitFor("advice");
    player.Wait(0.5);
    player.SavePicture("store-quick-advice");
    player.Tap("closeQuickStore");
    Switch("StoreGemsSectionEnabled", false);
    player.Tap("storeAcorns");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("closeQuickStore"));
}

TEST_F(StoreUpkeep, AnOpenQuickStoreShowsPricesThatArriveLateAndWhatThePlayerCanAffordNow) {
    player.ExpectError("Refresh Catalog Failed");
    player.Start();
    player.Frame();
    Kestrel::Control::FailNext("MTX_refreshAvailableCatalogItems", 20021, "KestrelMTXError");
    player.ReachHub();
    SetBalance("Gems", 0);
    Fetch();
    Kestrel::Control::HoldReplies(true);
    OpenStore();
    player.Tap("storeGems");
    player.WaitFor("noOffers");
    Kestrel::Control::HoldReplies(false);
    player.WaitUntilGone("noOffers");
    EXPECT_EQ(player.Read(Card("gems_100") + "/price"), "$0.99");
    player.Tap("closeQuickStore");
    player.WaitUntilGone("quickOffers");

    const auto isMarkedAsTooDear = [&] {
        return Engine::Hand::Find(Card("acorns_500") + "/price").Get<Engine::Label>()->Color() !=
               Engine::kWhite;
    };
    player.Tap("storeAcorns");
    EXPECT_TRUE(isMarkedAsTooDear());
    TapBuy("acorns_500");
    player.WaitFor("missing");
    TapBuy("gems_100");
    player.WaitFor("endPurchase");
    player.Wait(0.5);
    player.SavePicture("store-thanks");
    EXPECT_FALSE(player.Sees("prefab.store.OutOfCurrencyQuickStore"));
    EXPECT_TRUE(player.Sees("prefab.store.PersistentQuickStore"));
    AcceptThanks();
    player.Rest();
    EXPECT_FALSE(isMarkedAsTooDear());
}

TEST_F(StoreUpkeep, AQuickStoreSaysWhenItsPricesAreTestMoney) {
    OpenStore();
    for (const auto& [counter, isForMoney] :
         {std::pair{"storeAcorns", false}, {"storeGems", true}, {"storeAcorns", false}}) {
        player.Tap(counter);
        player.WaitFor("quickOffers");
        player.Wait(0.5);
        EXPECT_EQ(player.Sees("testMoney"), isForMoney) << counter;
        if (isForMoney) player.SavePicture("store-quick-gems");
        player.Tap("closeQuickStore");
        player.WaitUntilGone("quickOffers");
    }
}

TEST_F(StoreUpkeep, EnergyHasAnEmptyQuickStoreAndBundlesSellWithoutTheCarousel) {
    player.SetThrottle("StoreCarouselEnabled", false);
    player.ReachHub();
    SendDataAction("EnergyWidgetQuickStore", "BarEnergy");
    player.WaitFor("closeQuickStore");
    EXPECT_FALSE(Shows("gems_100"));
    player.Tap("closeQuickStore");

    OpenStore();
    player.Wait(0.5);
    player.SavePicture("store-without-carousel");
    EXPECT_FALSE(player.Sees("featured/_next"));
    TapBuy("bundle_starter");
    ConfirmPayment();
    AcceptThanks();
    EXPECT_EQ(Balance(), 500);
}

TEST_F(StoreUpkeep, AButtonOpensTheQuickStoreForAPriceThatIsTooDear) {
    Engine::Assets::AddJson("store.Buttons", R"({"base": "ui.Row", "size": [900, 200], "children": [
      {"id": "cheap", "base": "ui.Button", "components": [{"type": "QuickStoreButtonBinder", "DataKey": "DailyDeal.Slots[1].StoreOffer.Prices[0]"}]},
      {"id": "dear", "base": "ui.Button", "components": [{"type": "QuickStoreButtonBinder", "DataKey": "DailyDeal.Slots[3].StoreOffer.Prices"}]}]})");
    OpenStore();
    Engine::Instantiate(Engine::Assets::Load<Engine::Template>("store.Buttons")->Root(),
                        &Engine::Hand::Find("prefab.ui_Store"));
    player.Tap("cheap");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("missing"));
    player.Tap("dear");
    EXPECT_EQ(player.Read("missing"), "Gems: you need 50 more.");

    BeaconLog beacons;
    SendDataAction("QuickStoreGotoStore", "OutOfCurrencyQuickStore");
    player.WaitUntilGone("missing");
    EXPECT_EQ(beacons.Named("message").at(0)["option"].Value(), "visit_store");
}

TEST_F(StoreUpkeep, AnUpgradeMarksMissingCurrenciesAndOpensTheirQuickStore) {
    player.ReachHub();
    const auto own = [&](int64_t acorns, int64_t tonics) {
        SetBalance("Coins", acorns);
        SetBalance("Beakers", tonics);
        Fetch();
        player.Wait(0.3);
    };
    const auto markedPrices = [] {
        std::string marked;
        for (const auto& price : Engine::Hand::FindAll("cost"))
            if (const auto& label = *price->Get<Engine::Label>(); label.Color() != Engine::kWhite)
                marked += label.Text() + ' ';
        return marked;
    };
    const auto buyAcorns = [&] {
        TapBuy("acorns_500");
        player.Tap("confirm");
        player.WaitFor("endPurchase");
        player.Hand().PressKey(Engine::Key::Enter);
        player.WaitUntilGone("endPurchase");
    };

    own(40, 1);
    ShowUnitDetailsConfig{2, true}.Open(player.Get<IGlobalDataTransfer>(), player.Get<INavigationService>());
    player.WaitFor("levelUp/topUp");
    EXPECT_EQ(markedPrices(), "100 ");
    player.Tap("levelUp/topUp");
    EXPECT_EQ(player.Read("missing"), "Acorns: you need 60 more.");
    buyAcorns();
    EXPECT_EQ(markedPrices(), "");
    player.Tap("levelUp");
    player.WaitUntil("the upgrade", [] { return Balance("Coins") == 440; });
    player.Wait(1);
    EXPECT_FALSE(player.Sees("levelUp/topUp")) << "now it is the seeds that are missing";

    own(150, 1);
    player.SavePicture("store-upgrade-too-dear");
    EXPECT_EQ(markedPrices(), "200 5 250 ");
    player.Tap("upgradePlantFood/topUp");
    player.WaitFor("toDeals");
    player.Wait(1);
    for (int key = 0; key < 30; ++key) {  // repeated presses open the store once, and buy nothing
        player.Hand().PressKey(Engine::Key::Enter);
        player.Wait(0.1);
    }
    player.WaitForScreen("store");
    EXPECT_FALSE(player.Sees("confirm"));
    EXPECT_EQ(Balance("Coins"), 150);
    player.PressBack();
    player.WaitFor("upgradePlantFood");
    own(150, 5);
    EXPECT_EQ(markedPrices(), "200 250 ");
    player.Tap("upgradePlantFood/topUp");
    EXPECT_EQ(player.Read("missing"), "Acorns: you need 50 more.");
    buyAcorns();
    player.Tap("upgradePlantFood");
    EXPECT_EQ(player.Read("plantFoodLevel"), "Level 2");
}

TEST_F(StoreUpkeep, WhatPlantsNoLongerNeedIsSoldWithAWarning) {
    OpenStore();
    TapBuy("seeds_burrbow");
    player.WaitFor("confirm");
    EXPECT_FALSE(player.Sees("purpose"));

    const auto growAll = [&](const char* track, const char* level) {
        ChangePlayer([&](GameServer::PlayerFile& file) {
            GameServer::Owned owned(file);
            for (const PlantInfo* plant : player.Get<PlantDataManager>().GetAllPlants())
                GameServer::SetAttribute(*owned.FindItemByAlias(plant->Alias())->MutableDynamic(), track,
                                         level);
        });
        player.Quit();
        OpenStore();
    };
    const auto purposeOf = [&](const std::string& offer) {
        TapBuy(offer);
        const std::string purpose = player.Read("purpose");
        player.Tap("cancelPurchase");
        return purpose;
    };
    growAll("level", "5");
    EXPECT_THAT(purposeOf("seeds_burrbow"), testing::HasSubstr("fully grown"));
    EXPECT_THAT(purposeOf("acorns_500"), testing::HasSubstr("upgrades")) << "plant food is at level 1";
    growAll("plantFoodLevel", "3");
    EXPECT_THAT(purposeOf("acorns_500"), testing::HasSubstr("don’t need"));
    EXPECT_THAT(purposeOf("bundle_harvest"), testing::HasSubstr("don’t need"));
    growAll("level", "4");
    EXPECT_THAT(purposeOf("acorns_500"), testing::HasSubstr("upgrades"));
    SetBalance("Gems", 1000);
    Fetch();
    EXPECT_THAT(purposeOf("crate_tonics"), testing::HasSubstr("don’t need")) << "tonics are for plant food";
}

TEST_F(StoreUpkeep, AnOfferThatEndsDuringItsConfirmationCannotBeBought) {
    OpenStore();
    SetBalance("Gems", 1000);
    Fetch();
    player.Skip(120 * 3600 - 30);
    TapBuy("bundle_harvest");
    player.WaitFor("confirm");
    player.WaitFor("offerGone", 40);
    EXPECT_FALSE(player.Sees("confirm"));
    player.Tap("cancelPurchase");
    player.WaitForScreen("noPurchase");
    EXPECT_TRUE(player.Sees(Card("bundle_harvest") + "/ended"));
}

TEST_F(StoreUpkeep, ATapOnADealThatHasEndedBringsTheNewDeals) {
    OpenStore();
    for (const char* error : {"Http[500]", "purchaseOffer"})
        player.ExpectError(error);
    player.Server().Script("store/v2/offers", {GameServer::Response{500}}, 3);
    player.Skip(24 * 3600);
    player.WaitFor("button2");
    player.PressBack();
    player.WaitUntilGone("button2");
    TapBuy("gift_acorns");
    player.WaitFor("button1");
    EXPECT_THAT(player.Read("message"), testing::HasSubstr("has left the store"));
    player.PressBack();
    player.WaitUntil("the new deals", [&] { return !Shows("gift_acorns"); });
}

TEST_F(StoreUpkeep, APurchaseBringsTheNewDealsThatCouldNotBeFetched) {
    OpenStore();
    player.ExpectError("Http[500]");
    player.Server().Script("store/v2/offers", {GameServer::Response{500}}, 3);
    player.Skip(24 * 3600);
    player.WaitFor("button2");
    player.PressBack();
    player.WaitUntilGone("button2");
    TapBuy("acorns_500");
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(player.Read(Card("seeds_lampberry") + "/price"), "30");
}

TEST_F(StoreUpkeep, ATapOnAGiftThatWasTakenOnAnotherDeviceMarksItAsTaken) {
    OpenStore();
    TapBuy("gift_acorns");
    AcceptThanks();
    GameServer::PlayerFile afterGift;
    ChangePlayer([&](GameServer::PlayerFile& file) { afterGift = file; });
    ForgetPurchases();
    player.WaitUntil("the gift", [&] { return player.Sees(Card("gift_acorns") + "/buy"); });
    ChangePlayer([&](GameServer::PlayerFile& file) { file = afterGift; });

    player.ExpectError("purchaseOffer");
    TapBuy("gift_acorns");
    player.Tap("button1");
    player.WaitUntil("its mark", [&] { return player.Sees(Card("gift_acorns") + "/taken"); });
}

TEST_F(StoreUpkeep, HasNewDealsAfterANightInWhichTheGameStayedOpen) {
    player.ReachHub();
    player.StayInBackground(24 * 3600);
    OpenStore();
    EXPECT_EQ(player.Read(Card("seeds_lampberry") + "/price"), "30");
}

TEST_F(StoreUpkeep, TheErrorOfAFetchAtHomeCanBeDismissed) {
    player.ExpectError("Http[500]");
    player.ReachHub();
    player.Server().Script("store/v2/offers", {GameServer::Response{500}}, 99);
    player.Get<GameEventManager>().Broadcast(GameEvents::PlayerProgression::PlayerLevelUpdated);
    player.WaitFor("button2");
    EXPECT_EQ(player.Read("button2"), "OK") << "home also works without the offers";
}

TEST_F(StoreUpkeep, HasAMenuInTheOlderHub) {
    struct OlderHub final : Larkhill::Module {
        void Configure() override { BindConcreteType<StoreMenuState>(); }
    };
    player.Install(std::make_unique<OlderHub>());
    player.ReachHub();
    auto& machine = player.Get<TallowGameStateMachine>();
    constexpr int32_t kToTheMenu = 100;
    machine.AddChild(player.Get<StoreMenuState>());
    machine.RegisterTransitionFromAnyChildToChild(kToTheMenu, player.Get<StoreMenuState>());
    machine.TriggerTransition(kToTheMenu);
    player.WaitForScreen("store");
}

TEST_F(StoreUpkeep, ThreeRemindersComeWhenTheDealsChange) {
    struct Reminders : ILocalNotificationScheduler {
        std::string ScheduleLocalNotification(const std::string& title, const std::string&, DateTime date,
                                              std::optional<std::string>) override {
            if (title == "New daily deals") dates.push_back(date);
            return {};
        }
        void CancelNotification(const std::string&) override {}
        std::vector<DateTime> dates;
    };
    const auto scheduled = [&] {
        Reminders reminders;
        for (const auto& registration : player.Get<ILocalNotificationManager>().NotificationRegistry())
            registration.Callback(reminders);
        return reminders.dates;
    };
    player.ReachHub();
    const DateTime change = player.Get<StoreDataManager>().GetOfferInfoByAlias("gift_acorns")->ExpiryTime();
    EXPECT_EQ(change.ToParts().Hour, 7);
    const double hours = (change - player.Get<MutableTimeProvider>().Now()).TotalHours();
    for (int hoursAhead : {0, 20}) {
        player.TurnClock(hoursAhead * 3600);
        std::vector<double> hoursToWait;  // by the device's clock, which schedules the notifications
        for (DateTime date : scheduled())
            hoursToWait.push_back((date - DateTime::UtcNow()).TotalHours());
        EXPECT_THAT(hoursToWait,
                    testing::Pointwise(testing::DoubleNear(0.01), {hours, hours + 24, hours + 48}));
    }
    Switch("DailyDealsLocalNotificationEnabled", false);
    EXPECT_THAT(scheduled(), testing::IsEmpty());
}

TEST_F(StoreUpkeep, SpeaksTheOtherLanguages) {
    for (const std::string locale : {"es_ES", "ru_RU"}) {
        player.SetLocale(locale);
        OpenStore();
        player.Wait(0.5);
        player.SavePicture("store-" + locale);
        ScrollTo(Card("gems_100") + "/buy");
        player.SavePicture("store-packs-" + locale);
        EXPECT_NE(player.Read(Card("gems_100") + "/contents"), "100 gems");
        player.Quit();
    }
}

}  // namespace
}  // namespace Tallow
