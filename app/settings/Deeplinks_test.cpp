#include <random>

#include "app/Player_testing.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/deeplinks/actions/EventBroadcast.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/deeplinks/DeeplinkInitialization.h"
#include "client/meta/deeplinks/format/DeeplinkNavigationUris.h"
#include "client/meta/deeplinks/hooks/DeeplinkDataProvider.h"
#include "client/meta/deeplinks/NavigationGateCheck.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/screens/NavigationTree.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/scrolling/TallowScrollRect.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"
#include "engine/fields/Template.h"
#include "engine/platform/Links.h"
#include "engine/pointer/Hand.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace Tallow {
namespace {

using Failure = DeeplinkFailureReasons;

struct Deeplinks : PlayerTest, IDeeplinkEventHandler {
    // Follows a link. Returns the reasons if the link fails at once. When the link is done, adds 'y' to
    // `answers` after a success, or else 'n'.
    Failure Follow(const std::string& body) {
        return FollowLink(DeeplinkNavigationUris::BaseNavigationString + body);
    }
    Failure FollowLink(const std::string& link) {
        const auto note = [this](bool succeeded) { answers += succeeded ? 'y' : 'n'; };
        return Failure(Player::Get<DeeplinkHandler>()
                           .ExecuteDeeplink(link, note, DeeplinkFormat::Internal)
                           .FailureReasons());
    }
    void HandleDeeplinkEvent(const std::string&, const std::string& param,
                             Larkhill::Callback<bool> onComplete) override {
        eventParam = param;
        answerEvent = std::move(onComplete);
    }

    // Follows a link to each navigation state, because links from outside can name any state. After each
    // link, whether the game has followed or refused it, the player must be able to return home.
    void FollowALinkToEachState() {
        player.ReachHub();
        std::vector<std::string> ids;
        const auto& screens = player.Get<TallowNavigationManager>().Navspaces().front();
        for (const auto* identifier :
             screens->GetRootState()->Object().GetAllBelow<NavigationIdentifier>(Engine::Include::Inactive))
            ids.push_back(identifier->GetId());
        ASSERT_GT(ids.size(), 20u);
        for (const std::string& id : ids) {
            for (const std::string& target : {id, std::string("map")}) {
                answers.clear();
                if (Follow("type=state+id=" + target) != Failure::None) break;
                player.WaitUntil("the end of the link to " + target, [&] { return !answers.empty(); });
                player.Rest();
                player.WaitUntil("the game",
                                 [&] { return !player.Get<GameStateController>().IsInTransition(); });
                player.Rest();
            }
            ASSERT_TRUE(player.IsOn("home")) << id << player.Describe();
            ASSERT_EQ(player.UnexpectedErrors(), "") << id;
        }
    }

    std::string answers, eventParam;
    Larkhill::Callback<bool> answerEvent;
};

TEST_F(Deeplinks, LeadToAScreenOnce) {
    player.ReachHub();
    player.Tap("openPreview");
    player.WaitForScreen("preview");
    EXPECT_TRUE(player.Get<DeeplinkHandler>().CanHandleDeeplink(DeeplinkNavigationUris::GoToSettings));
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::None);
    player.WaitForScreen("settings");
    EXPECT_EQ(answers, "y");
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::None);
    EXPECT_EQ(answers, "yy");
    EXPECT_EQ(Follow("type=state+id=preview&type=state+id=landing&type=state+id=map"), Failure::None);
    player.WaitForScreen("home");
    EXPECT_EQ(answers, "yyy");
}

TEST_F(Deeplinks, ToTheNextLevelLeadHomeWhenATrackIsWon) {
    player.ReachHub();
    auto& track = player.Get<TrackController>();
    track.SwitchLevel(track.CurrentTrackDefinition()->Levels().size());
    track.RegisterLevelComplete(EndCombatCause::Won);
    player.Tap("openSettings");
    player.WaitForScreen("settings");
    EXPECT_EQ(Follow("type=state+id=preview"), Failure::None);
    player.WaitForScreen("home");
    EXPECT_EQ(answers, "y");
}

TEST_F(Deeplinks, LeadBackToTheGameStateOfTheirScreen) {
    player.ReachHub();
    auto& game = player.Get<GameStateController>();
    game.TransitionTo(TallowGameStateId::LevelSelectHub);
    player.WaitUntil("the level list", [&] { return !player.IsOn("home") && !game.IsInTransition(); });
    player.Wait(1);
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::None);
    player.WaitForScreen("settings");
    EXPECT_EQ(answers, "y");
    EXPECT_EQ(game.ActiveLeafStateId(), TallowGameStateId::GameHub);
    EXPECT_FALSE(player.Get<InputBlockerController>().IsActive());
}

TEST_F(Deeplinks, ClosePopupsOverTheirPageExceptThoseThatNeedAnAnswer) {
    struct Sign {
        const char *transition, *state;
        bool stays;
    };
    player.ExpectError("Zombie ID (-1) not found");
    player.UseFullBoot();
    player.ReachHub();
    for (const Sign& sign : {Sign{"open_language", "languages", false},
                             {"open_event_info", "eventInfo", false},
                             {"enter_zombie_details", "zombieDetails", false},
                             {"enter_unit_details", "plantDetails", false},
                             {"show_refill_lives", "refillLives", false},
                             {"show_ooc_quickstore", "outOfCurrency", false},
                             {"show_lmt_ending_soon_popup", "lmtEnding", true},
                             {"show_conflict_screen", "conflict", true}}) {
        for (const auto& [link, page] : {std::pair{"settings", "settings"}, {"teammanager", "collection"}}) {
            SCOPED_TRACE(std::string(sign.state) + " and the link to " + link);
            player.Navigate("enter_settings");
            player.Navigate(sign.transition);
            player.WaitForScreen(sign.state);
            EXPECT_EQ(Follow(std::string("type=state+id=") + link), Failure::None);
            player.WaitForScreen(page);
            player.Rest();
            EXPECT_EQ(player.IsOn(sign.state), sign.stays);
        }
        player.Navigate("close_all_popups");
        player.Navigate("close_all_overlays");
    }
}

TEST_F(Deeplinks, CloseNothingBeforeTheyAreFollowed) {
    player.ReachHub();
    player.Navigate("enter_settings");
    player.Navigate("open_language");
    player.WaitForScreen("languages");
    EXPECT_TRUE(player.Get<DeeplinkHandler>().CanHandleDeeplink(DeeplinkNavigationUris::GoToSettings));
    EXPECT_NE(Follow("type=state+id=settings&type=state+id=store"), Failure::None) << "there is no store";
    player.Rest();
    EXPECT_TRUE(player.IsOn("languages"));
}

TEST_F(Deeplinks, AlsoWorkDuringAnotherNavigation) {
    player.ReachHub();
    for (const char* begun : {"enter_settings", "open_language", "open_level_preview"}) {
        for (int frames : {0, 1, 4, 8}) {
            SCOPED_TRACE(std::string(begun) + " " + std::to_string(frames));
            answers.clear();
            TallowNavigationManager::HandleNavigation(begun);
            player.Wait(frames * Player::kFrameTime);
            EXPECT_EQ(Follow("type=state+id=teammanager"), Failure::None);
            player.WaitUntil("its end", [&] { return answers == "y"; });
            player.Rest();
            EXPECT_TRUE(player.IsOn("collection"));
            EXPECT_FALSE(player.IsOn("languages"));
            player.Navigate("enter_home");
        }
    }
}

TEST_F(Deeplinks, WithErrorsReportTheReasonAndNavigateNowhere) {
    player.ExpectError("<NavigationIdentifier> Id is not present");
    player.ExpectError("DeeplinkRewardManager");
    player.ReachHub();
    const std::string nav = DeeplinkNavigationUris::BaseNavigationString;
    const std::pair<std::string, Failure> cases[] = {
        {"", Failure::InvalidUri},
        {"other://open/nav?type=state+id=settings", Failure::InvalidData},
        {"grove3://open/reward?x=1", Failure::ManagerFailedToGetData},
        {nav + "type=state", Failure::ManagerFailedToGetData},
        {nav + "type=state+id=inbox", Failure::NoNodesToTransition},
        {nav + "type=state+id=events", Failure::NvsGatePassFailure},
        {nav + "type=state+id=levels", Failure::NoNodesToTransition},
        {nav + "type=state+id=screens", Failure::NoNodesToTransition},
        {nav + "type=state+id=root", Failure::NoNodesToTransition},
        {nav + "type=state+id=settings&type=State+id=map", Failure::IncorrectNavigationActionTypeFailure},
        {nav + "type=eventbroadcast+id=nobody&type=state+id=settings", Failure::ActionQueueFailure},
    };
    for (const auto& [link, failure] : cases) {
        answers.clear();
        EXPECT_EQ(FollowLink(link), failure) << link;
        player.Rest();
        EXPECT_EQ(answers, "n") << link;
        EXPECT_TRUE(player.IsOn("home")) << link;
    }

    player.Get<CriticalGameStateEvaluator>().AddToCriticalState(CriticalGameStates::CriticalStateTransaction);
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::CriticalGameState);
    CheckpointsGameState beingTaught;
    beingTaught.SetPreventDeepLinks(true);
    player.Get<CheckpointStateDataSource>().Initialize({});
    player.Get<CheckpointStateDataSource>().Override(beingTaught);
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::CheckpointProgress);
    EXPECT_EQ(FollowLink("grove3://open/"), Failure::None);
}

TEST_F(Deeplinks, ToAnyStateAreSafe) { FollowALinkToEachState(); }

TEST_F(Deeplinks, ToAnyStateAreSafeOnTheFullBoot) {
    player.UseFullBoot();
    FollowALinkToEachState();
}

TEST_F(Deeplinks, ShowAFailureOnRequestButNeverTheCodeOfAnEmail) {
    player.ExpectError("param=hidden");
    player.ReachHub();
    DeeplinkHandler::DisplayFailure(player.Get<DeeplinkHandler>().ExecuteDeeplink(
        "grove3://open/nav?type=eventbroadcast+id=AutoVerify+param=918273", {}, DeeplinkFormat::External));
    player.Get<DeeplinkNativeWrapper>().HandleURIMessageFromNative("grove://id=AutoVerify+param=918273");
    player.Rest();
    EXPECT_EQ(player.CountInLog("param=hidden"), 2);
    EXPECT_EQ(player.CountInLog("918273"), 0);
}

TEST_F(Deeplinks, FocusABlockOfTheMapWhenItsScreenAnswers) {
    Engine::Assets::AddJson("links.Block", R"({"components": [
      {"type": "RoamlyMapsUiNavigationHook", "_hookData": {"Id": "Elm"}}]})");
    player.ReachHub();
    player.Get<DeeplinkInitialization>().Initialize({});
    EXPECT_EQ(Follow("type=mapfocus+id=Elm"), Failure::None);
    Engine::Instantiate(Engine::Assets::Load<Engine::Template>("links.Block")->Root(),
                        Engine::Hand::FindAll("garden").at(0));
    player.Wait(0.2);
    auto& targets = player.Get<DeeplinkRoamlyMapsNavigationDataManager>();
    ASSERT_TRUE(targets.CurrentHookData());
    EXPECT_EQ(targets.CurrentHookData()->Id, "Elm");
    targets.SetHookComplete(true);
    EXPECT_EQ(answers, "y");
    EXPECT_FALSE(targets.CurrentHookData());
}

TEST_F(Deeplinks, StopAtALockedFeatureAndAtACheckpointThatForbidsLinks) {
    Engine::Assets::AddJson("links.Gate", R"({"components": [
      {"type": "NavigationGateCheck", "FeatureUnlockGatePasses": [["PlantFood", "UnlockedAndEnabled"]]}]})");
    player.ReachHub();
    DeeplinkOperation operation;
    Engine::Assets::Load<Engine::Template>("links.Gate")
        ->Root()
        .Get<NavigationGateCheck>()
        ->EvaluateGatepass(player.Get<INamedValueService>(), player.Get<FeatureUnlockDataManager>(),
                           operation);
    EXPECT_EQ(Failure(operation.FailureReasons()), Failure::FeatureUnlockGatePass);

    CheckpointsGameState state;
    state.SetPreventDeepLinks(true);
    player.Get<CheckpointStateDataSource>().Initialize({});
    player.Get<CheckpointStateDataSource>().Override(state);
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::CheckpointProgress);
}

TEST_F(Deeplinks, PassEveryGateWhileTheChecksAreDisabled) {
    player.SetThrottle("NavigationGatecheckEnabled", false);
    player.ReachHub();
    EXPECT_EQ(Follow("type=state+id=events"), Failure::None);
    player.WaitForScreen("eventHub");
    player.SavePicture("event-hub-empty");
}

TEST_F(Deeplinks, ScrollToAHookUnlessTheHookIsRemoved) {
    Engine::Assets::AddJson("links.Shelf", R"({"id": "shelf", "base": "ui.Scroll", "size": [600, 400],
      "components": [{"type": "ScrollViewBinder", "DataKey": "DeeplinkStoreScroll.ScrollPosition", "_scrollDirection": "Vertical"}],
      "children": [
        {"base": "ui.Card", "height": 1000},
        {"base": "ui.Card", "height": 1000, "components": [{"type": "PanelScrollUiHook", "_hookData": {"Id": "deals", "Domain": "Store"},
                                                           "_scrollRect": "@shelf", "_waitForPanelToAnimate": false}]},
        {"base": "ui.Card", "height": 1000}]})");
    player.ReachHub();
    player.Get<DeeplinkInitialization>().Initialize({});
    player.Get<IUIDataProvidingService>().AddDataProvider<DeeplinkDataProvider>();
    const Engine::Ref<Engine::SceneObject> shelf = Engine::Instantiate(
        Engine::Assets::Load<Engine::Template>("links.Shelf")->Root(), Engine::Hand::FindAll("garden").at(0));
    player.Wait(1);

    EXPECT_EQ(Follow("type=state+id=map&type=scroll+id=deals"), Failure::None);
    player.Wait(1);
    EXPECT_EQ(answers, "y");
    EXPECT_NEAR(shelf->Get<TallowScrollRect>()->NormalizedPosition().y, 0.5, 0.02);

    EXPECT_EQ(Follow("type=scroll+id=deals&type=state+id=map"), Failure::None);
    shelf->SetActive(false);
    player.Wait(0.2);
    EXPECT_EQ(answers, "yn");
}

TEST_F(Deeplinks, AreRefusedWhereAScreenHasNoIdentifier) {
    player.Start();
    player.WaitForScreen("agreement");
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::NavigationIdentifierNotFoundFailure);
}

TEST_F(Deeplinks, RunOneAtATimeAndFailIfTheirHandlerIsRemoved) {
    player.ReachHub();
    auto& handlers = player.Get<EventBroadcastHandlerRegistry>();
    handlers.SubscribeToEvent(*this, "select_offer");
    EXPECT_EQ(Follow("type=eventbroadcast+id=select_offer+param=seeds"), Failure::None);
    EXPECT_EQ(eventParam, "seeds");
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::ManagerBusy);
    answerEvent(true);
    EXPECT_EQ(answers, "ny");

    EXPECT_EQ(Follow("type=eventbroadcast+id=select_offer"), Failure::None);
    handlers.Unsubscribe("select_offer");
    answerEvent(true);
    EXPECT_EQ(answers, "nyn");
    EXPECT_EQ(Follow("type=state+id=settings"), Failure::None);
    player.WaitForScreen("settings");
}

TEST_F(Deeplinks, GiveUpOnAHookThatNeverAppears) {
    player.ReachHub();
    EXPECT_EQ(Follow("type=scroll+id=deals"), Failure::None);
    player.Wait(2.8);
    EXPECT_EQ(answers, "");
    player.Wait(0.4);
    EXPECT_EQ(answers, "n");
}

TEST_F(Deeplinks, AtTheLaunchAreFollowedAtAChangeOfFocusAfterTheBootsLinkStep) {
    player.ReachHub();
    Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoToSettings);
    player.Get<DeeplinkInitialization>().Initialize({});
    player.Get<IFrameEventNotifierSystem>().OnApplicationFocused(true);
    player.WaitForScreen("settings");
}

TEST_F(Deeplinks, AtTheLaunchAreFollowedFromTheHub) {
    for (const bool usesFullBoot : {false, true}) {
        player.UseFullBoot(usesFullBoot);
        Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoToSettings);
        player.ReachHub();
        player.WaitForScreen("settings");
        player.PressBack();
        player.WaitForScreen("home");
        player.Quit();
    }
}

TEST_F(Deeplinks, AtTheLaunchSurviveChangesOfFocusDuringTheBoot) {
    player.UseFullBoot();
    player.ReachHub();  // answers the boot's questions, so that the next boot asks none
    player.Quit();
    Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoToSettings);
    player.Start();
    player.WaitUntil("the settings", [&] {
        player.StayInBackground(0.1);
        return player.IsOn("home") || player.IsOn("settings");
    });
    player.WaitForScreen("settings");
}

TEST_F(Deeplinks, WaitForTheEndOfABattle) {
    player.ReachHub();
    Player::Get<TrackController>().EnterCurrentLevel();
    player.WaitForScreen("combat");
    player.Get<DeeplinkInitialization>().Initialize({});
    Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoToSettings);
    player.StayInBackground(1);
    player.Wait(2);
    EXPECT_TRUE(player.IsOn("combat"));
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.WaitForScreen("settings");
}

TEST_F(Deeplinks, WaitForHomeWhereABattleLeadsBackToItsLevel) {
    for (const bool isByKey : {false, true}) {
        SCOPED_TRACE(isByKey ? "by the key" : "by the cross");
        player.ReachHub();
        player.Get<DeeplinkInitialization>().Initialize({});
        player.Tap("openPreview");
        player.WaitForScreen("preview");
        Engine::Links::SetLaunchLink(DeeplinkNavigationUris::GoToSettings);
        if (isByKey)
            player.PressBack();
        else
            player.Tap("closePreview");
        player.WaitForScreen("settings");
        player.Quit();
    }
}

TEST_F(Deeplinks, OfRandomWordsAlwaysEnd) {
    player.ExpectError("<NavigationIdentifier> Id is not present");
    player.ReachHub();
    const char* types[] = {"state", "state", "state", "eventbroadcast", "", "=", "\xff"};
    const char* ids[] = {"map",  "settings", "events", "landing", "homeChosen",
                         "root", "preview",  "levels", "+",       "/"};
    std::mt19937 random(7);
    for (size_t sent = 1; sent <= 60; ++sent) {
        std::string body;
        for (unsigned actions = 1 + random() % 2; actions > 0; --actions) {
            body += std::string("type=") + types[random() % std::size(types)];
            body += std::string("+id=") + ids[random() % std::size(ids)] + (actions > 1 ? "&" : "");
        }
        Follow(body);
        player.WaitUntil("the end of " + body, [&] { return answers.size() == sent; });
        player.Wait(0.5);
    }
    EXPECT_FALSE(player.Get<InputBlockerController>().IsActive());
}

}  // namespace
}  // namespace Tallow
