#include "app/store/Store_testing.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/ads/AdUtils.h"
#include "client/meta/liveops/ads/TestAdNetwork.h"
#include "client/meta/liveops/ads/VideoAdControllers.h"
#include "client/meta/liveops/lagoon/LagoonMoments.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/liveops/lagoon/LagoonUtils.h"
#include "client/meta/liveops/placements/FunnelTelemetryFirstInteractionMoment.h"
#include "client/meta/liveops/watchad/WatchAdPlacementModel.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "content/meta/MetaContent.h"
#include "engine/platform/Links.h"
#include "engine/pointer/Hand.h"
#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/LagoonControl.h"
#include "server/LocalServer.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/LagoonPlacements.proto.h"

namespace Tallow {
namespace {

class Ads : public StoreTest {
  protected:
    using State = LagoonServiceState;

    static LagoonServiceController& Service() { return Player::Get<LagoonServiceController>(); }

    void ReachIdleHub() {
        player.ReachHub();
        WaitUntilIdle();
    }
    void WaitUntilIdle() {
        player.WaitUntil("an idle service", [] { return Service().State() == State::AcceptingRequests; });
    }
    void Request(PlacementLocation location, bool canIgnoreErrors = true) {
        WaitUntilIdle();
        result.reset();
        Service().RequestService(location, [this](State state) { result = state; }, {}, canIgnoreErrors);
    }
    State Outcome() {
        player.WaitUntil("the end of the request", [this] { return result.has_value(); });
        EXPECT_EQ(Service().State(), State::AcceptingRequests);
        return *result;
    }
    // Returns the ad statuses that were reported since the last call.
    std::string Reported() {
        std::string statuses;
        for (const JsonNode& message : beacons.Named("message"))
            if (message["service"].Value() == "lagoon") statuses += message["status"].Value() + " ";
        beacons.Events.clear();
        return statuses;
    }
    static void Switch(const char* throttle, bool isOn) {
        Player::Get<ServerNamedValueLayer>().Throttles.SetValue(throttle,
                                                                NamedValueUtils::GetThrottleStatus(isOn));
    }
    static std::string PictureAction(const std::string& id, const std::string& picture,
                                     const std::string& link = "") {
        return R"({"id": ")" + id +
               R"(", "data": {"attributes": {"serviceType": "StaticInterstitial", "deeplink": ")" + link +
               R"("}, "render": [{"type": "IMAGE", "name": "image", "value": "pictures/)" + picture +
               R"(.png"}]}})";
    }

    std::optional<State> result;
    BeaconLog beacons;
};

TEST_F(Ads, TheStoreOffersNewDealsForAWholeVideoButNotForASkippedVideo) {
    OpenStore();
    ASSERT_TRUE(Shows("gift_acorns"));
    player.WaitFor("refreshDeals");
    player.SavePicture("ads-store");
    Reported();
    player.Tap("refreshDeals");
    player.Tap("skipAd");
    player.WaitFor("refreshDeals");
    EXPECT_EQ(Reported(), "started partial_view closed requested filled ");
    EXPECT_EQ(PurchasesOf("deals_refresh"), 0);
    EXPECT_TRUE(player.Server().Requests("store/v2/purchaseOffer").empty());

    player.Tap("refreshDeals");
    player.WaitFor("testAd");
    player.Wait(3);
    player.SavePicture("ads-video");
    player.WaitUntil("new deals", [&] { return Shows("seeds_lampberry"); });
    EXPECT_THAT(Reported(), testing::StartsWith("started complete rewarded closed "));
    EXPECT_EQ(PurchasesOf("deals_refresh"), 1);
    AcceptThanks();
    EXPECT_FALSE(player.Sees("refreshDeals"));

    // The first gift was not taken, so it is still on offer.
    for (const char* gift : {"gift_acorns", "gift_tonic"}) {
        player.WaitUntil(gift, [&] { return Shows(gift); });
        TapBuy(gift);
        player.WaitFor("endPurchase");
        EXPECT_FALSE(player.Sees("thanks/noPicture")) << "the first has left the shelf by now";
        AcceptThanks();
    }
    EXPECT_TRUE(player.Sees(Card("gift_tonic") + "/taken"));
    ExpectInputWorks();
    WaitUntilIdle();
}

TEST_F(Ads, AVideoIsNotPlayedIfThePlayerHasLeftTheStoreMeanwhile) {
    OpenStore();
    player.WaitFor("refreshDeals");
    WaitUntilIdle();
    Kestrel::Control::HoldReplies(true);
    player.Tap("refreshDeals");
    player.PressBack();
    player.WaitForScreen("home");
    Kestrel::Control::HoldReplies(false);
    player.Wait(2);
    EXPECT_FALSE(player.Sees("testAd")) << "the player would get nothing for it";
    WaitUntilIdle();
    OpenStore();
    player.Tap("refreshDeals");
    player.WaitFor("testAd");
}

TEST_F(Ads, NoPurchaseCanBeginWhileAVideoIsOnItsWay) {
    OpenStore();
    player.WaitFor("refreshDeals");
    WaitUntilIdle();
    Kestrel::Control::HoldReplies(true);
    player.Tap("refreshDeals");
    player.WaitUntil("the button's new words", [&] { return player.Sees("noRefresh"); });
    EXPECT_EQ(Engine::Hand::Read("noRefresh"), "One moment…");
    player.Wait(1);
    player.SavePicture("ads-waiting");
    for (const std::string& button : {Card("gift_acorns") + "/buy", std::string("storeGems")})
        EXPECT_FALSE(Engine::Hand::CanTouch(button)) << "the video would interrupt the payment";
    Kestrel::Control::HoldReplies(false);
    player.Tap("skipAd");
    player.Tap("storeGems");
    player.WaitFor("quickOffers");
}

TEST_F(Ads, AButtonSaysWhyNoVideoCanBeWatched) {
    using enum PlacementStatus;
    ReachIdleHub();
    const auto button = NewModel<WatchAdPlacementModel>("Button", PlacementLocation::GenericEnergy);
    const auto waitFor = [&](PlacementStatus status) {
        player.WaitUntil(Larkhill::EnumUtil::ToString(status), [&] { return button->GetStatus() == status; });
    };
    waitFor(Available);
    Kestrel::Control::SetNetwork(1, false);
    waitFor(AdsNotAvailable);
    Kestrel::Control::SetNetwork(3, true);
    button->OverrideStatus(AdsWatchLimitReached);
    waitFor(AdsWatchLimitReached);
    button->OverrideStatus(Available);

    // The ad service handles one request at a time. While it handles the request of the app launch, it
    // refuses the request of the ad button.
    Request(PlacementLocation::AppLaunch);
    waitFor(LagoonServiceNotAcceptingRequests);
    player.ExpectError("placement: GenericEnergy. Service State : Busy Processing Trigger Ids: app_launch");
    button->HandleWatchAdButtonClick();
    EXPECT_FALSE(button->TransactionInProgress());
    player.Tap("button1");
    player.Tap("closeInterstitial");
    EXPECT_EQ(Outcome(), State::Completed);

    for (const auto& [location, expected] : {std::pair{PlacementLocation::Arena, LagoonPlacementNotAvailable},
                                             {PlacementLocation::Lto, LagoonVideoAdOfferNotAvailable}}) {
        button->SetValue(location);
        waitFor(expected);
    }

    Player::Get<TestAdNetwork>().Script["slow"] = {.SecondsToLoad = 5, .FailsToLoad = true};
    Kestrel::Control::SetLagoonActions(
        "energy_video",
        R"([{"data": {"attributes": {"serviceType": "ThirdPartyAdProvider", "unitId": "slow"}}}])");
    button->SetValue(PlacementLocation::GenericEnergy);
    Service().PrefetchLagoonOffers({});
    waitFor(AdCacheInProgress);
    waitFor(AdsNotAvailable);
}

TEST_F(Ads, EachKindOfActionRunsToItsEnd) {
    using enum PlacementLocation;
    ReachIdleHub();
    Player::Get<GameEventManager>().Broadcast(GameEvents::Store::RefreshStore);
    player.WaitUntil("the prefetch", [] { return !Kestrel::Control::LagoonReports().empty(); });
    EXPECT_THAT(Kestrel::Control::LagoonReports(), testing::ElementsAre("run featured_harvest"));
    EXPECT_EQ(Kestrel::Control::LagoonGameVariables().at("GemBalance"), "100");
    EXPECT_EQ(Kestrel::Control::LagoonGameVariables().at("GDPROptOut"), "0");

    player.ExpectError("Lagoon:Service type = ThirdPartyInterstitial for Milestone = Street");
    for (const auto& [location, expected] : {std::pair{Social, State::Completed},
                                             {TeamManager, State::Completed},
                                             {StreetView, State::Failed},
                                             {Arena, State::Failed}}) {
        Request(location);
        EXPECT_EQ(Outcome(), expected) << static_cast<int>(location);
    }
    Kestrel::Control::FailNext("LagoonService_RequestTriggers", 1002);
    Request(Social);
    EXPECT_EQ(Outcome(), State::CompletedNoActionsToExecute);

    SetBalance("Gems", 300);
    Fetch();
    Reported();
    Request(Map);
    player.WaitFor("buyNow");
    player.SavePicture("ads-one-click");
    player.PressBack();
    EXPECT_EQ(Outcome(), State::Completed);
    EXPECT_EQ(Reported(), "received ");
    Request(Map);
    player.Tap("buyNow");
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(Outcome(), State::Completed);
    EXPECT_EQ(Balance(), 50);
    player.WaitUntilGone("buyNow");
    player.ExpectError("Lagoon action failed to preload");
    Request(Map);  // fails, because the player has already bought the map's offer
    EXPECT_EQ(Outcome(), State::Failed);

    Reported();
    Request(AppLaunch);
    player.WaitFor("interstitial");
    player.SavePicture("ads-interstitial");
    player.Tap("interstitial");
    EXPECT_EQ(Outcome(), State::Completed);
    EXPECT_THAT(Reported(), testing::StartsWith("started deep_link_click complete "));
    EXPECT_THAT(Kestrel::Control::LagoonReports(),
                testing::IsSupersetOf({"run visit_store", "interaction visit_store"}));
    player.WaitForScreen("store");
}

TEST_F(Ads, AFailedActionDropsTheRestUnlessErrorsAreIgnored) {
    ReachIdleHub();
    player.ExpectError("Error loading LagoonAction: Failed to Load Lagoon action");
    player.ExpectError("missing.png");
    Kestrel::Control::SetLagoonActions("app_launch",
                                       "[" + PictureAction("first", "missing") + "," +
                                           PictureAction("second", "market", "file:///etc/passwd") +
                                           R"(, {"id": "third", "data": 7}])");
    Request(PlacementLocation::AppLaunch, true);
    player.ExpectError("file:///etc/passwd");
    Engine::Links::TakeRecorded();
    player.Tap("interstitial");
    EXPECT_EQ(Outcome(), State::Failed);
    EXPECT_THAT(Engine::Links::TakeRecorded(), testing::IsEmpty());
    EXPECT_EQ(Kestrel::Control::LagoonReports().back(), "run third");
    EXPECT_EQ(player.CountInLog("Action first failed"), 0);

    player.ExpectError("Action first failed");
    Request(PlacementLocation::AppLaunch, false);
    EXPECT_EQ(Outcome(), State::Failed);
    EXPECT_EQ(player.CountInLog("Action first failed"), 1);
    player.Rest();
    EXPECT_THAT(player.Describe(), testing::Not(testing::HasSubstr("LocalPopupLayer")));
}

TEST_F(Ads, ARetryThatSucceedsAfterItsRequestHasFailedLeavesTheNextRequestAlone) {
    ReachIdleHub();
    player.ExpectError("Http[500]");
    player.Server().Script("store/v2/grantOffers", {GameServer::Response{500}}, 3);
    Request(PlacementLocation::BattleEnd);
    EXPECT_EQ(Outcome(), State::Failed);
    const size_t attempts = player.Server().Requests("store/v2/grantOffers").size();
    Request(PlacementLocation::AppLaunch);
    player.Tap("button1");
    player.WaitUntil("the retry",
                     [&] { return player.Server().Requests("store/v2/grantOffers").size() > attempts; });
    player.Wait(1);
    EXPECT_FALSE(result.has_value());
    player.Tap("closeInterstitial");
    EXPECT_EQ(Outcome(), State::Completed);
}

TEST_F(Ads, AutoplayLeavesTheServiceIdleWhateverHappens) {
    enum class Act { Decline, Skip, Watch, Nothing };
    const struct {
        TestAdNetwork::AdUnit unit;
        Act act;
        State outcome;
    } cases[] = {
        {{0.1f}, Act::Decline, State::Completed},  // the player declines after the video has loaded
        {{9}, Act::Decline, State::Completed},     // the player declines while the video loads
        {{5}, Act::Skip, State::Completed},        // the player skips a video that loads after the countdown
        {{0.1f}, Act::Watch, State::Completed},
        {{0, true}, Act::Nothing, State::Failed},  // the video fails before the screen opens
        {{5, true}, Act::Nothing, State::Failed},
    };
    ReachIdleHub();
    const auto grants = [&] { return player.Server().Requests("store/v2/grantOffers").size(); };
    const size_t grantsAtBoot = grants();
    player.ExpectError("Failed to Load Lagoon action");
    for (int number = 0; const auto& [unit, act, outcome] : cases) {
        const std::string unitId = "unit" + std::to_string(++number);
        SCOPED_TRACE(unitId);
        Player::Get<TestAdNetwork>().Script[unitId] = unit;
        Kestrel::Control::SetLagoonActions(
            "battle_end",
            R"([{"data": {"attributes": {"serviceType": "ThirdPartyRewardedAutoPlay", "offerAlias": "video_gift", "offerType": "RewardedAutoPlay", "unitId": ")" +
                unitId + R"("}}}])");
        const int64_t gems = Balance();
        Request(PlacementLocation::BattleEnd);
        if (act == Act::Decline) player.Tap("declineVideo");
        if (act == Act::Skip) player.Tap("skipAd");
        if (act == Act::Watch) {
            player.WaitFor("countdown");
            player.StayInBackground(60);
            player.Wait(1);
            player.SavePicture("ads-autoplay");
            EXPECT_FALSE(player.Sees("testAd"));
            // Neither this press nor the next one may decline the video.
            player.Hand().PressKey(Engine::Key::Enter);
            player.WaitFor("testAd");
            player.Wait(0.5);
            player.Hand().PressKey(Engine::Key::Enter);
            AcceptThanks();
        }
        EXPECT_EQ(Outcome(), outcome);
        if (act == Act::Nothing) player.Tap("option1");
        player.WaitForScreen("noAd");
        EXPECT_EQ(Balance() - gems, act == Act::Watch ? 10 : 0);
    }
    // The client has requested the offer only once, in the first round of the loop above. After that, the
    // store already contained the offer.
    EXPECT_EQ(grants(), grantsAtBoot + 1);

    // If videos are disabled while the countdown runs, the request fails.
    player.ExpectError("Failed to Run Lagoon action");
    Player::Get<TestAdNetwork>().Script.clear();
    Request(PlacementLocation::BattleEnd);
    player.WaitFor("countdown");
    Switch("VideoAdsEnabled", false);
    EXPECT_EQ(Outcome(), State::Failed);
    player.Tap("option1");
    player.WaitForScreen("noAd");
}

TEST_F(Ads, AVideoThatArrivesWhileThePlayerLeavesTheStoreIsNotPlayed) {
    OpenStore();
    WaitUntilIdle();
    player.Tap("refreshDeals");
    player.Hand().PressKey(Engine::Key::Escape);
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("home"));
    EXPECT_FALSE(player.Sees("testAd")) << "the player would get nothing for it";

    OpenStore();
    player.Tap("refreshDeals");
    AcceptThanks();
}

TEST_F(Ads, ALinkDuringAVideoInTheStoreDoesNotCostTheNewDeals) {
    const auto followLink = [] {
        Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoTo("settings"));
        Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
    };
    OpenStore();
    WaitUntilIdle();
    player.Tap("refreshDeals");
    player.WaitFor("testAd");
    followLink();
    AcceptThanks();
    EXPECT_TRUE(Shows("seeds_lampberry"));
    followLink();
    player.WaitForScreen("settings");
}

TEST_F(Ads, EachThrottleKeepsItsKindOfActionOffTheScreen) {
    const struct {
        const char* throttle;
        PlacementLocation location;
        const char *error, *screen;
    } cases[] = {
        {"InterstitialAdsEnabled", PlacementLocation::AppLaunch, "failed to preload", "interstitial"},
        {"OneClickPurchaseEnabled", PlacementLocation::Map, "failed to preload", "buyNow"},
        {"RapEnabled", PlacementLocation::BattleEnd, "Failed to Load Lagoon action", "countdown"},
        {"VideoAdsEnabled", PlacementLocation::GenericEnergy, "Failed to Load Lagoon action", "testAd"},
    };
    ReachIdleHub();
    for (const auto& [throttle, location, error, screen] : cases) {
        SCOPED_TRACE(throttle);
        player.ExpectError(error);
        const int errors = player.CountInLog(error);
        Switch(throttle, false);
        Request(location);
        EXPECT_EQ(Outcome(), State::Failed);
        EXPECT_EQ(player.CountInLog(error), errors + 1);
        player.Rest();
        EXPECT_FALSE(player.Sees(screen));
        Switch(throttle, true);
    }
}

TEST_F(Ads, ATapOnAnAdThatHasJustOpenedNeitherAcceptsNorDeclinesIt) {
    ReachIdleHub();
    SetBalance("Gems", 300);
    Fetch();
    Engine::Links::TakeRecorded();
    for (const auto& [location, button] : {std::pair{PlacementLocation::AppLaunch, "interstitial"},
                                           {PlacementLocation::Map, "buyNow"},
                                           {PlacementLocation::BattleEnd, "declineVideo"}}) {
        Request(location);
        player.WaitFor(button);
        player.Wait(0.25);
        player.Hand().Tap(button);
        player.Rest();
        EXPECT_TRUE(Engine::Hand::CanTouch(button)) << button;
        player.PressBack();
        Outcome();
    }
    EXPECT_THAT(Engine::Links::TakeRecorded(), testing::IsEmpty());
}

TEST_F(Ads, AOneClickOfferThatIsTooDearWaitsBehindTheQuickStore) {
    ReachIdleHub();
    SetBalance("Gems", 200);
    Fetch();
    Request(PlacementLocation::Map);
    player.Tap("buyNow");
    EXPECT_EQ(player.Read("missing"), "Gems: you need 50 more.");
    player.Wait(0.5);
    player.SavePicture("ads-one-click-too-dear");
    TapBuy("gems_100");
    AcceptThanks();
    player.WaitUntilGone("missing");
    EXPECT_FALSE(result.has_value());

    player.Tap("buyNow");
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(Outcome(), State::Completed);
    EXPECT_EQ(Balance(), 50);
}

// A link may lead the player away at any moment. A request that did not end would leave every ad button dead.
TEST_F(Ads, ANavigationUnderAnActionDoesNotLeaveTheServiceBusy) {
    const std::pair<PlacementLocation, const char*> cases[] = {{PlacementLocation::AppLaunch, "interstitial"},
                                                               {PlacementLocation::Map, "buyNow"},
                                                               {PlacementLocation::GenericEnergy, "testAd"}};
    ReachIdleHub();
    for (const auto& [location, screen] : cases) {
        SCOPED_TRACE(screen);
        Request(location);
        player.WaitFor(screen);
        player.Navigate("enter_settings");
        if (player.Sees(screen)) player.PressBack();
        EXPECT_EQ(Outcome(), State::Completed);
        player.WaitUntilGone(screen);
        player.PressBack();
        player.WaitUntil("the end of the settings", [&] { return !player.IsOn("settings"); });
    }
}

TEST_F(Ads, ACountdownWithoutAnOfferClosesAndDeclines) {
    struct Listener final : Larkhill::Object {
        void OnAnswer(bool showVideo) { Answers.push_back(showVideo); }
        std::vector<bool> Answers;
    } listener;
    ReachIdleHub();
    auto& events = Player::Get<GameEventManager>();
    Subscribe<&Listener::OnAnswer>(&events, GameEvents::RewardedAutoPlay::ShowRapVideo, &listener);
    player.ExpectError("did not receive valid RewardedAutoPlayUiData");
    events.Broadcast(GameEvents::RewardedAutoPlay::NavigateToRewardedAutoPlay, "no_such_offer");
    player.WaitUntil("the answer", [&] { return !listener.Answers.empty(); });
    player.WaitForScreen("noAd");
    EXPECT_FALSE(player.Sees("countdown"));
    EXPECT_THAT(listener.Answers, testing::ElementsAre(false));
    events.Unsubscribe(&listener);
}

TEST_F(Ads, TriggersComeFromTheGameDataAndAreFoundByPlacementOfferOrType) {
    SharedGameData data = MetaContent::Get();
    data.MutableLagoonPlacementList()->MutablePlacements()->Mutable(1)->SetName("Nowhere");
    const MetaContent::Replacement replacement(data);
    player.ExpectError("Unknown live-ops placement 'Nowhere'");
    ReachIdleHub();
    const auto& triggers = Player::Get<LagoonDataManager>();
    EXPECT_FALSE(triggers.GetFirstTriggerForPlacement(PlacementLocation::GenericEnergy));
    EXPECT_EQ(triggers.GetFirstTriggerForPlacement(PlacementLocation::Lto),
              triggers.GetFirstTriggerWithOfferAlias("bundle_harvest"));
    EXPECT_EQ(triggers.GetTriggerInfos({"Deals_video", "deals_video"}),
              triggers.GetTriggerInfosForServiceType(ServiceType::DailyDealsRefresh));
    const std::vector<std::string> offers = triggers.GetStoreOffersForPlacement(PlacementLocation::Lto);
    EXPECT_THAT(offers, testing::ElementsAre("bundle_harvest"));
    const StoreOfferInfoPtr featured =
        LagoonUtils::TryGetValidStoreOfferInfo(Player::Get<StoreDataManager>(), {"unknown", offers.at(0)});
    player.WaitUntil("the offer's background", [&] { return featured->Background() != nullptr; });

    // Play a video without the ad service, as the debug menu does. `missing` contains the expected states
    // that the video has not reported yet.
    ExpectedAdSequence missing;
    missing.PopulateExpectedSequence();
    Player::Get<AdControllerFactory>().GetAdController<ThirdPartyRewardedVideoAdController>()->LoadAndShowAd(
        "any", [&](AdState state) { missing.RemoveAdStatesFromSequence({state}); });
    player.Tap("skipAd");
    EXPECT_FALSE(missing.IsInSequence(AdState::Skipped));
    EXPECT_TRUE(missing.IsInSequence(AdState::Rewarded));

    Service().IsEnable = false;
    Request(PlacementLocation::Social);
    EXPECT_EQ(result, State::RequestRejected);
    Service().IsEnable = true;
    Service().PrefetchLagoonOffers([this](State state) { result = state; });
    EXPECT_EQ(result, State::Failed);
    player.Quit();
}

TEST_F(Ads, AMomentKnowsWhichStateThePlayerCameFrom) {
    struct Probe final : BaseLagoonTriggerMoment {
        Probe() : BaseLagoonTriggerMoment({}, {}, true) {}
        std::array<bool, 3> Answers() const {
            return {IsStateMachineChanged(), HasEnteredTownAfterAppLaunch(), HasSetDisplayName()};
        }
    };
    player.ReachHub();
    const auto probe = Larkhill::New<Probe>();
    EXPECT_THAT(probe->Answers(), testing::ElementsAre(true, true, false));
    player.Navigate("enter_settings");
    EXPECT_THAT(probe->Answers(), testing::ElementsAre(true, false, false));
}

TEST_F(Ads, MomentsNeverTriggerButEndWhenTheyAreRun) {
    ReachIdleHub();
    int ends = 0;
    const auto run = [&](InterstitialMoment& moment) {
        moment.ExecuteFromQueue(InterstitialPlacementId::SocialEntry,
                                [&](bool isCancelled) { ends += !isCancelled; });
    };
    const auto social = Larkhill::New<BaseLagoonTriggerMoment>(
        InterstitialMomentId::SocialEntryLagoonInterstitial, PlacementLocation::Social, false);
    const auto battleEnd = Larkhill::New<BattleEndLagoonInterstitialMoment>();
    EXPECT_FALSE(social->ShouldTrigger(InterstitialPlacementId::SocialEntry));
    run(*social);
    EXPECT_EQ(ends, 0);
    run(*battleEnd);  // the ad service is busy, so this moment ends at once
    EXPECT_EQ(ends, 1);
    WaitUntilIdle();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(Kestrel::Control::LagoonReports().back(), "run club_greeting");

    beacons.Events.clear();
    run(*Larkhill::New<FunnelTelemetryFirstInteractionMoment>());
    EXPECT_EQ(ends, 3);
    EXPECT_THAT(beacons.Take(), testing::ElementsAre(testing::HasSubstr("first_interactable")));
}

}  // namespace
}  // namespace Tallow
