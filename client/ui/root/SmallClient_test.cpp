#include <random>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/UiHighlightSystem.h"
#include "client/ui/layers/IUILayerService.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/overlays/CanvasLayersController.h"
#include "client/ui/panels/PanelGroup.h"
#include "client/ui/panels/PanelService.h"
#include "client/ui/popups/GenericMessageBox.h"
#include "client/ui/popups/PopupProvider.h"
#include "client/ui/popups/PopupService.h"
#include "client/ui/root/NavigationWalk_testing.h"
#include "client/ui/root/UI_testing.h"
#include "client/ui/screens/BackButton.h"
#include "client/ui/screens/NavigationTree.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/screens/UIPanel.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/Log.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

using Engine::Hand;
using testing::ElementsAre;

class PurseProvider final : public UIDataProvider {
    void Initialize() override {
        _coins = AddModel(IntModel::Create("Coins", 10));
        AddActionListener<&PurseProvider::OnBuy>("Buy", this);
    }
    void OnBuy() { _coins->Decrement(); }

    ModelRef<IntModel> _coins;
};
AUTHORED(PurseProvider, UIDataProviderBase);

class PlainTextBinder final : public UIBinderBase<PrimitiveModel> {
    void Refresh() override { Object().Get<Engine::Label>()->SetText(DataContext()->AsString()); }
};
AUTHORED(PlainTextBinder);

struct Sender final : TallowBaseButton {
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("send", &T::name);
    }
    void DoButtonAction() override {
        Larkhill::FindService<IUIActionRegistry>()->TriggerAction(name);
        TallowNavigationManager::HandleNavigation(name);
    }
    std::string name;
};
AUTHORED(Sender);

struct Wish final : Engine::Component, IActionSource {
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("action", &T::action);
    }
    std::vector<std::string_view> RequestedActions() const override { return {"", action}; }
    std::string action;
};
AUTHORED(Wish);

constexpr std::pair<const char*, const char*> kTemplates[] = {
    {"small.Text",
     R"({"size": [600, 100], "components": [{"type": "Label", "font": "font.en-US.Body", "size": 60, "touchTarget": false}]})"},
    {"small.Button",
     R"({"size": [300, 120], "components": [{"type": "UIImage", "color": "#55aa55"}, {"type": "TallowButton"}]})"},
    {"small.Sender",
     R"({"base": "small.Button", "parameters": {"send": "@:Sender.send", "id": "@:TutorialTargetId._id"},
        "components": [{"type": "Sender"}, {"type": "TutorialTargetId"}]})"},
    {"small.Panel",
     R"({"anchors": [0, 0, 1, 1], "id": "_panel", "components": [{"type": "CanvasGroup"}, {"type": "UIImage", "color": "#334466"},
        {"type": "UIPanel", "CanvasGroup": "@_panel", "_transitionInType": "CanvasFade", "_transitionOutType": "CanvasFade",
         "_canvasFadeIntroDuration": 0.15, "_canvasFadeOutroDuration": 0.15}]})"},
    {"small.Home", R"({"base": "small.Panel", "name": "home", "children": [
        {"id": "toStore", "base": "small.Sender", "send": "enter_store"},
        {"id": "toAlbum", "base": "small.Sender", "send": "enter_album", "position": [400, 0]}]})"},
    {"small.Store", R"({"base": "small.Panel", "name": "store", "children": [
        {"id": "coins", "base": "small.Text", "position": [0, 300], "components": [{"type": "PlainTextBinder", "DataKey": "Coins"}]},
        {"id": "buy", "base": "small.Sender", "send": "Buy", "position": [0, -200], "components": [{"type": "Wish", "action": "Buy"}]}]})"},
    {"small.Slide", R"({"type": "Clip", "parts": {"@": {"x": [[0, 100], [0.2, 0]]}}})"},
    {"small.Album",
     R"({"id": "album", "name": "album", "anchors": [0, 0, 1, 1], "components": [{"type": "UIImage", "color": "#664433"},
        {"type": "ClipPlayer"}, {"type": "AnimationCodeHook"},
        {"type": "UIPanel", "TransitionAnimation": "@album", "AnimationCodeHook": "@album", "layer": "ForegroundLayer",
         "_transitionInType": "LegacyAnimation", "_transitionInClip": "small.Slide",
         "_androidBackButtonResponse": "NavigationAction", "backButtonAction": "enter_home"}]})"},
    {"small.Stuck", R"({"id": "stuck", "components": [{"type": "Animator", "graph": "small.NoHide"},
        {"type": "DataBoundPanel", "TransitionAnimator": "@stuck"}]})"},
    {"small.NoHide", R"({"type": "AnimatorGraph", "transitions": [{"to": "In", "trigger": "show"}],
        "states": [{"name": "Off"}, {"name": "In", "scripts": {"LoomAnimationEndstate": {"Type": "Show"}}}]})"},
    {"small.Pop",
     R"({"type": "AnimatorGraph", "transitions": [{"to": "In", "trigger": "show"}, {"to": "Out", "trigger": "hide"}],
        "states": [{"name": "Off"}, {"name": "In", "clip": "small.Slide", "scripts": {"LoomAnimationEndstate": {"Type": "Show"}}},
                   {"name": "Out", "clip": "small.Slide", "scripts": {"LoomAnimationEndstate": {"Type": "Hide"}}}]})"},
    {"small.Offer",
     R"({"id": "offer", "name": "offer", "anchors": [0, 0, 1, 1], "components": [{"type": "CanvasGroup"},
        {"type": "Animator", "graph": "small.Pop"},
        {"type": "UIPopup", "CanvasGroup": "@offer", "TransitionAnimator": "@offer", "ScrimType": "HalfDark", "_defaultButton": "@take"}],
        "children": [{"id": "take", "base": "small.Button", "position": [0, -300]}]})"},
    {"small.Box",
     R"({"id": "box", "name": "box", "anchors": [0, 0, 1, 1], "components": [{"type": "CanvasGroup"},
        {"type": "GenericMessageBox", "CanvasGroup": "@box", "ScrimType": "HalfDark", "TitleLabel": "@title", "_closeButton": "@close",
         "OptionButtons": [["@first", "@first"], ["@second", "@second"]]}],
        "children": [{"id": "title", "base": "small.Text", "position": [0, 300]},
                     {"id": "close", "base": "small.Button", "position": [600, 300]},
                     {"id": "first", "base": "small.Button", "position": [-200, -150]},
                     {"id": "second", "base": "small.Button", "position": [200, -150]}]})"},
    {"small.Faulty", R"({"components": [{"type": "NavigationRoot"},
        {"type": "TallowNavigationBehaviour", "_navSpaces": [["Faulty", 1, "@faulty"]]}], "children": [
        {"id": "faulty", "base": "nav.Space", "default": "@empty", "children": [
          {"id": "empty", "base": "nav.Screen"},
          {"id": "flow", "base": "nav.Screen", "panels": ["small.Store"], "default": "@step", "children": [
            {"id": "step", "base": "nav.Screen", "panels": ["small.Store"], "back": "leave"}]}]}]})"},
    {"small.Patient", R"({"base": "small.Sender", "send": "enter_store", "position": [-400, 0], "children": [
        {"id": "face", "components": [{"type": "ClipPlayer", "clip": "small.Slide", "playsOnEnable": false}]}],
        "components": [{"type": "TallowButton", "_delayActionAfterAnimation": true, "_onUpAnimationComponent": "@face",
                        "_onPointerUp": [{"target": "@face:ClipPlayer", "call": "Play"}]}]})"},
    {"small.Lit", R"({"components": [{"type": "ClipPlayer", "clip": "small.Slide", "playsOnEnable": false},
        {"type": "AnimationTrigger"}, {"type": "TutorialTargetId", "_id": "lit"}]})"},
    {"small.Navigation",
     R"({"components": [{"type": "NavigationRoot"}, {"type": "NavigationIdentifier", "_id": "all"},
        {"type": "TallowNavigationBehaviour", "_navSpaces": [["Screens", 0, "@screens"]]}], "children": [
        {"id": "screens", "base": "nav.Space", "default": "@home", "components": [{"type": "NavigationIdentifier", "_id": "screens"}],
         "transitions": [["@home", "enter_home"], ["@store", "enter_store"], ["@album", "enter_album"]], "children": [
          {"id": "home", "base": "nav.Screen", "panels": ["small.Home"], "components": [{"type": "NavigationIdentifier", "_id": "home"}]},
          {"id": "album", "base": "nav.Screen", "panels": ["small.Album"], "latePanels": ["small.Home"]},
          {"id": "store", "base": "nav.Screen", "panels": ["small.Store"], "providers": ["PurseProvider"], "back": "enter_home",
           "components": [{"type": "NavigationIdentifier", "_id": "store"}]}]}]})"},
};

struct SmallClient : UITest, Larkhill::Object {
    static constexpr UILayerType kLayer = UILayerType::GlobalPopupLayer;

    static void SetUpTestSuite() {
        for (auto [address, text] : kTemplates)
            if (!Engine::Assets::Exists(address)) Engine::Assets::AddJson(address, text);
    }
    SmallClient() {
        Start();
        StartNavigation("small.Navigation");
    }

    void Tap(const char* name) {
        hand.Tap(name);
        Rest();
    }
    static bool IsShown(const char* name) { return !Hand::FindAll(name).empty(); }
    static std::string Screen() { return Navigation().GetCurrentState("Screens")->Name(); }

    int32_t Offer(PopupPosition position = PopupPosition::Active) {
        auto details = std::make_shared<PopupInitializationDetails>();
        details->DefaultAction = [this] { trace += "take "; };
        details->CloseAction = [this] { trace += "close "; };
        return Popups().ActivatePopup("small.Offer", kLayer, details, position);
    }
    int32_t Ask(const char* title, PopupPosition position = PopupPosition::Active,
                Larkhill::Action<> onFirst = {}) {
        auto data = std::make_shared<GenericMessageBoxInitData>();
        data->Parameters = {.Title = title, .ShouldLocalizeTitle = false, .ShowCloseButton = true};
        data->Options = {{"", onFirst, true}, {"", [this] { trace += "second "; }}};
        return Popups().ActivatePopup("small.Box", kLayer, data, position);
    }
    static Engine::SceneObject& AddToHome(const char* address) {
        return *Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root(),
                                    Hand::Find("toStore").Parent());
    }
    void OnDenied(const DenyActionArgs& denied) { trace += "denied " + denied.Id; }

    std::string trace;
};

TEST_F(SmallClient, ScreensLookTheSameAndActOnceAtEveryVisit) {
    std::vector<Engine::Image> pictures;
    for (int visit = 0; visit < 2; ++visit) {
        Tap("toStore");
        EXPECT_FALSE(IsShown("toStore"));
        hand.Tap("buy");
        EXPECT_EQ(Hand::Read("coins"), "9");
        hand.Wait(0.2f);
        pictures.push_back(Hand::TakePicture());
        PressBack();
        EXPECT_EQ(Screen(), "home");
        EXPECT_FALSE(Data().HasDataProviderOfType(DataProviderType::Of<PurseProvider>()));

        Tap("toAlbum");
        EXPECT_TRUE(Panels().IsPanelDisplayedAndNotAnimating("small.Home")) << "the late panel";
        EXPECT_FALSE(Hand::CanTouch("toStore"));
        PressBack();
        EXPECT_FALSE(Panels().IsPanelDisplayed("small.Album") || IsInputBlocked());
    }
    EXPECT_TRUE(pictures[0].pixels == pictures[1].pixels);
    EXPECT_EQ(uiRoot->Size().y, 1080);
}

TEST_F(SmallClient, APanelIsReadyOneFrameAfterItsBindersAndBlocksInputWhileItComes) {
    Data().AddDataProvider<PurseProvider>();
    Panels().RequestPanelActivation(1, "small.Store");
    for (int frame = 0; frame < 10 && !IsShown("coins"); ++frame)
        Settle(1);
    EXPECT_EQ(Hand::Read("coins"), "10");
    EXPECT_FALSE(Panels().IsPanelDisplayed("small.Store"));
    EXPECT_EQ(Engine::CanvasGroup::AlphaOf(Hand::Find("coins")), 0);

    // A panel that is withdrawn while it prepares must become visible when it is requested again.
    Panels().UnregisterPanelRequest(1, "small.Store", false);
    EXPECT_TRUE(Data().TryGetModel<IntModel>("Coins")->IsUnreferenced());
    Panels().RequestPanelActivation(1, "small.Store");
    for (int frame = 0; frame < 10 && !IsShown("coins"); ++frame)
        Settle(1);
    Settle(1);
    EXPECT_TRUE(Panels().IsPanelDisplayed("small.Store") && IsInputBlocked());
    Rest();
    EXPECT_EQ(Engine::CanvasGroup::AlphaOf(Hand::Find("coins")), 1);
    EXPECT_FALSE(IsInputBlocked());
}

TEST_F(SmallClient, TheSignForWaitingDoesNotCoverAScreenThatSlidesIn) {
    Navigation().HandleNavigationRequest("enter_album");
    for (int frame = 0; frame < 60 && !Panels().IsPanelDisplayed("small.Album"); ++frame)
        Settle(1);
    EXPECT_FALSE(Panels().IsPanelDisplayedAndNotAnimating("small.Album"));
    EXPECT_FALSE(Get<WaitForNetworkScreenController>().IsActive());
    EXPECT_TRUE(IsInputBlocked());
    Rest();
    EXPECT_FALSE(IsInputBlocked());
}

TEST_F(SmallClient, TheLastRequestDecidesEvenDuringAFade) {
    Panels().RequestPanelSuspension(2, "small.Home", false);
    Settle(2);
    Panels().UnregisterPanelRequest(2, "small.Home", false);
    Panels().RequestPanelSuspension(2, "small.Home", false);
    Rest();
    EXPECT_FALSE(IsShown("toStore"));
    Panels().ActivatePanel({"small.Home"});
    Rest();
    EXPECT_FALSE(IsShown("toStore")) << "it has had requests";
    Panels().UnregisterPanelRequest(2, "small.Home", false);
    Rest();
    EXPECT_TRUE(Hand::CanTouch("toStore"));
}

TEST_F(SmallClient, WithdrawingTheLastRequestMovesThePanelToTheLayerOfTheRequestBefore) {
    auto layer = [] { return Hand::Find("coins").GetAbove<PanelBase>()->ContainingLayer()->GetStringId(); };
    for (int32_t caller : {1, 2})
        Panels().RequestPanelActivation(caller, "small.Store");
    Panels().RequestPanelActivation(1, PanelPlacement{"small.Store", "HudLayer"});
    Rest();
    EXPECT_NE(layer(), "HudLayer");
    Panels().UnregisterPanelRequest(2, "small.Store", true);
    EXPECT_EQ(layer(), "HudLayer");
}

TEST_F(SmallClient, AHideThatNeverEndsIsForcedAfterTwoSeconds) {
    Panels().ActivatePanel({"small.Stuck", "HudLayer"});
    Rest();
    Panels().DeactivatePanel("small.Stuck");
    hand.Wait(1.9f);
    EXPECT_TRUE(Panels().IsPanelDisplayed("small.Stuck"));
    hand.Wait(0.2f);
    EXPECT_FALSE(Panels().IsPanelDisplayedOrPreparingForDisplay("small.Stuck"));
}

TEST_F(SmallClient, AGroupRemovesOnlyExactPlacementsAndOnlyWhileItIsHidden) {
    using Placements = std::vector<PanelPlacement>;
    const PanelPlacement own{"small.Album"}, onHud{"small.Album", "HudLayer"};
    PanelGroup group(7, Panels());
    group.AddPanels({own, onHud});
    group.RemovePanels(Placements{onHud, {"small.Store"}});
    EXPECT_EQ(group.PanelPlacements(), Placements{own});
    group.Show();
    group.RemovePanels(Placements{own});
    EXPECT_EQ(group.PanelPlacements(), Placements{own});
    group.Hide(true);
}

TEST_F(SmallClient, AGroupKeepsItsDataUntilItsLatePanelHasFadedOut) {
    const auto purse = DataProviderType::Of<PurseProvider>();
    UIPanelGroup group(7, Panels(), &Data(), {}, {"small.Store"});
    group.AddDataProviders({purse});
    group.Show();
    Rest();
    EXPECT_EQ(Hand::Read("coins"), "10");
    group.Hide(false);
    EXPECT_TRUE(Data().HasDataProviderOfType(purse));
    Rest();
    EXPECT_FALSE(Data().HasDataProviderOfType(purse));
}

// Records what is requested from it, but provides nothing.
struct EmptyProvider final : IPanelProvider, IPopupProvider {
    void FetchPanel(const std::string& panelId, OnPanel) override { calls += panelId + " "; }
    void CancelPanelFetch(const std::string&) override {}
    void ReleasePanel(PanelBase&) override {}
    void CleanUp() override { calls += "cleaned "; }
    void FetchPopup(const std::string& popupId, Larkhill::Callback<PopupBase*> onFetched) override {
        calls += popupId + " ";
        onFetched(nullptr);
    }
    void ReleasePopup(PopupBase&) override {}

    std::string calls;
};

TEST_F(SmallClient, NewProvidersAreUsedEvenOnALayerThatHasHadPopups) {
    Offer();
    Rest();
    Popups().DeactivateAllPopups();
    Rest();

    EmptyProvider other;
    Get<PanelService>().RegisterPanelProvider(other);
    Get<PopupService>().RegisterPopupProvider(other);
    Panels().ActivatePanel({"small.Album"});
    Panels().DeactivatePanel("small.Album");
    Offer();
    Popups().ActivatePopup("small.Box", UILayerType::SystemPopupLayer);
    Get<PanelService>().RegisterPanelProvider(Get<IPanelProvider>());
    Get<PopupService>().RegisterPopupProvider(Get<IPopupProvider>());
    EXPECT_EQ(other.calls, "small.Album small.Offer small.Box cleaned ");
}

TEST_F(SmallClient, AClickOnAScrimOnlyReachesTheConsole) {
    Offer();
    Rest();
    std::vector<std::string> lines;
    const int listener =
        Engine::Log::Listen([&](Engine::Log::Level, const std::string& line) { lines.push_back(line); });
    hand.Tap(Engine::Vector2{20, 20});
    Engine::Log::StopListening(listener);
    EXPECT_THAT(lines, testing::ElementsAre(testing::StartsWith("UIScrim clicked. halfDark")));
    EXPECT_TRUE(IsShown("take"));
}

TEST_F(SmallClient, APopupThatWasPushedAsideByAnUrgentPopupComesBackWithItsActions) {
    const int32_t offer = Offer();
    Rest();
    EXPECT_FALSE(Hand::CanTouch("toStore")) << "the scrim";
    Ask("urgent");
    Rest();
    EXPECT_TRUE(Popups().IsPopupActive(offer) && !IsShown("take"));
    PressBack();
    Tap("take");
    Tap("take");
    PressBack();
    EXPECT_EQ(trace, "second take take take close ");
    EXPECT_TRUE(Hand::CanTouch("toStore"));
}

TEST_F(SmallClient, AMessageBoxWhoseOptionOpensAnotherBoxDoesNotComeBack) {
    Ask("sure?", PopupPosition::Active, [this] { Ask("really?"); });
    Rest();
    Tap("first");
    EXPECT_EQ(Hand::Read("title"), "really?");
    Tap("close");
    EXPECT_FALSE(Popups().IsAnyPopupActive());
}

TEST_F(SmallClient, AMessageBoxWhoseOptionThrowsStillMakesWayForTheNextPopup) {
    Ask("sure?", PopupPosition::Active, [] { throw std::runtime_error("broken option"); });
    Rest();
    Tap("first");
    Ask("urgent");
    Rest();
    EXPECT_EQ(Hand::Read("title"), "urgent");
    EXPECT_THAT(std::exchange(errors, {}), testing::Contains(testing::HasSubstr("broken option")));
}

TEST_F(SmallClient, WaitingPopupsAreShownInTheirOrderUnlessTheyAreWithdrawnOrMissing) {
    const int32_t withdrawn = Offer();
    Popups().ActivatePopup("small.Nothing", kLayer);
    Ask("last", PopupPosition::LastInLine);
    Ask("third", PopupPosition::NextInLine);
    Ask("second", PopupPosition::NextInLine);
    Ask("first");
    Popups().DeactivatePopup(kLayer, withdrawn);
    Rest();
    for (const char* title : {"first", "second", "third", "last"}) {
        EXPECT_EQ(Hand::Read("title"), title);
        Tap("first");
    }
    EXPECT_EQ(trace, "");
    EXPECT_THAT(std::exchange(errors, {}), testing::Contains(testing::HasSubstr("small.Nothing")));
}

TEST_F(SmallClient, APopupStaysWhenTheUrgentPopupIsWithdrawnInTime) {
    Offer();
    Rest();
    Popups().DeactivatePopup(kLayer, Ask("never"));
    Rest();
    Tap("take");
    EXPECT_EQ(trace, "take ");
}

TEST_F(SmallClient, ButtonsObeyTheTutorial) {
    auto& lists = Get<IUiAllowDenyListSystem>();
    Subscribe<&SmallClient::OnDenied>(&Get<GameEventManager>(), GameEvents::Application::OnDenyAction, this);
    lists.AddTutorialIdToDenyList("toAlbum", "GENERIC_WARNING");
    Tap("toAlbum");
    EXPECT_EQ(trace + " at " + Screen(), "denied toAlbum at home");
    lists.ClearDenyList();

    lists.AddTutorialIdToAllowList("toStore");
    lists.AddClearOnTapTutorialId("toStore");
    Tap("toAlbum");
    Tap("toStore");
    Tap("buy");
    EXPECT_EQ(Hand::Read("coins"), "9");
}

TEST_F(SmallClient, ARightClickDelaysNoTap) {
    Engine::SceneObject& button = Hand::Find("toStore");
    const Engine::Vector2 place = Hand::PointOf(button);
    button.SetActive(false);
    hand.Tap(place);
    hand.Wait(1);
    button.SetActive(true);
    hand.Wait(2);
    for (const auto kind : {Engine::InputEvent::Kind::PointerDown, Engine::InputEvent::Kind::PointerUp})
        Engine::Input::Post({.kind = kind, .position = place, .button = Engine::InputEvent::kRight});
    hand.Wait(0.1f);
    hand.Tap(place);
    Rest();
    EXPECT_EQ(Screen(), "store");
}

TEST_F(SmallClient, AButtonThatWaitsForItsClipBlocksInputAndDropsItsClickIfItIsHidden) {
    Engine::SceneObject& button = AddToHome("small.Patient");
    hand.Tap(Hand::PointOf(button));
    EXPECT_TRUE(IsInputBlocked());
    button.SetActive(false);
    EXPECT_FALSE(IsInputBlocked());
    button.SetActive(true);
    hand.Wait(0.5f);
    EXPECT_EQ(Screen(), "home");

    hand.Tap(Hand::PointOf(button));
    hand.Wait(0.3f);
    Rest();
    EXPECT_EQ(Screen(), "store");
}

TEST_F(SmallClient, TargetsAreHighlightedOnlyWhileTheyAreActive) {
    auto& highlights = Get<IUiHighlightSystem>();
    Engine::SceneObject& lit = AddToHome("small.Lit");
    highlights.HighlightObject("lit", "small.Slide");
    EXPECT_TRUE(lit.Get<Engine::ClipPlayer>()->IsPlaying());
    highlights.ClearHighlightedObjects();
    EXPECT_FALSE(lit.Get<Engine::ClipPlayer>()->IsPlaying());
    lit.SetActive(false);
    EXPECT_FALSE(highlights.HasAtLeastOneRegisteredObject("lit"));
}

TEST_F(SmallClient, ANavigationWalkFindsTheErrorsOfANavigationFile) {
    const NavigationWalk walk{[&] { hand.Wait(3); }};
    EXPECT_THAT(walk.Walk(*Navigation().GetNavspace("Screens")), ElementsAre());
    StartNavigation("small.Faulty");
    EXPECT_THAT(walk.Walk(*Navigation().GetNavspace("Faulty")),
                ElementsAre("faulty/flow/step: flow lists small.Store too",
                            "faulty/flow/step: no space knows the transition leave",
                            "faulty/flow/step: nobody answers the action Buy",
                            testing::HasSubstr("unbound. Binder: PlainTextBinder, Key: Coins")));
    errors.clear();  // the binder has logged an error, too
}

TEST_F(SmallClient, TheBackKeyGoesToSystemDialogsThenToTheBlockerThenToHandlersThenToScreens) {
    struct Handler : Larkhill::Object, IBackButtonHandler {
        bool HandleBackButton() override { return ++presses == 1; }
        int presses = 0;
    } handler;
    Navigate("enter_store");
    Get<IBackButtonInputProvider>().RegisterHandler(&handler);
    UIHold hold = Get<InputBlockerController>().Hold("test");
    Get<IUIPopupService>().DisplaySystemDialog({.Title = "GENERIC_YES"}, {{"GENERIC_OK"}});
    hand.Wait(1);
    ASSERT_TRUE(Hand::CanTouch("option1"));
    PressBack();
    hand.Wait(1);
    EXPECT_FALSE(Hand::CanTouch("option1"));
    PressBack();
    EXPECT_EQ(Screen(), "store");
    hold.Release();
    PressBack();
    EXPECT_EQ(Screen(), "store");
    PressBack();
    EXPECT_EQ(Screen(), "home");
    EXPECT_EQ(handler.presses, 2);
}

TEST_F(SmallClient, LayersStayHiddenUntilAllHoldsHaveEnded) {
    UIHold first = Get<CanvasLayersController>().HideLayersBelow(UILayerType::HudLayer, "a");
    UIHold second = Get<CanvasLayersController>().HideLayersBelow(UILayerType::LoadingLayer, "b");
    first.Release();
    EXPECT_FALSE(Hand::CanTouch("toStore"));
    second.Release();
    EXPECT_TRUE(Hand::CanTouch("toStore"));
}

TEST_F(SmallClient, LinksFindTheirWayByIds) {
    GenericTreeHelper& tree = Get<GenericTreeHelper>();
    tree.CreateTreeInstance(*Navigation().GetNavspace("Screens")->GetRootState()->Object().Parent());
    auto way = [&](const char* from, const char* to) {
        std::vector<std::string> ids;
        for (const GenericTreeNode* node : tree.GetTreeNodesToTransition(from, to))
            ids.push_back(node->Id);
        return ids;
    };
    EXPECT_THAT(way("home", "store"), ElementsAre("screens", "store"));
    EXPECT_THAT(way("home", "all"), ElementsAre("all"));
    EXPECT_THAT(way("home", "album"), ElementsAre());
    EXPECT_EQ(std::exchange(errors, {}).size(), 1);
}

TEST_F(SmallClient, RandomRequestsAndRebootsLeaveNothingBehind) {
    // Counts after two boots, because the services of a boot stay in memory until the second boot after it.
    // The count isn't 0 even then, because the UI root has models of its own.
    auto countAfterTwoBoots = [&] {
        Start();
        Start();
        return CountedObject::LiveCount();
    };
    const int modelsBefore = countAfterTwoBoots();
    StartNavigation("small.Navigation");
    std::mt19937 random(7);
    std::vector<int32_t> popups;
    const std::function<void()> moves[] = {
        [&] { Navigation().HandleNavigationRequest("enter_store"); },
        [&] { Navigation().HandleNavigationRequest("enter_album"); },
        [&] { Navigation().HandleNavigationRequest("enter_home"); },
        [&] { Panels().RequestPanelActivation(1, "small.Album"); },
        [&] { Panels().UnregisterPanelRequest(1, "small.Album", random() % 2); },
        [&] { popups.push_back(Offer(static_cast<PopupPosition>(random() % 3))); },
        [&] { popups.push_back(Ask("?", static_cast<PopupPosition>(random() % 3), [&] { Offer(); })); },
        [&] {
            popups.empty() ||
                Popups().DeactivatePopup(kLayer, popups[popups.size() - 1 - random() % 2 % popups.size()]);
        },
        [&] { hand.PressKey(Engine::Key::Escape); },
        [&] { hand.Tap(Engine::Vector2{500, 260}); },
        [&] { Settle(1 + random() % 4); },
        [&] { Settle(1 + random() % 12); },
    };
    for (int round = 0; round < 12; ++round) {
        for (int move = 0; move < 40; ++move)
            moves[random() % std::size(moves)]();
        if (round % 2) {
            Start();
            StartNavigation("small.Navigation");
        }
        Panels().UnregisterPanelRequest(1, "small.Album", false);
        Popups().DeactivateAllPopups();
        Navigation().HandleNavigationRequest("enter_home");
        hand.Wait(20);
        Rest();
        ASSERT_TRUE(Hand::CanTouch("toStore")) << round;
        ASSERT_FALSE(Data().HasDataProviderOfType(DataProviderType::Of<PurseProvider>()));
        ASSERT_FALSE(Get<WaitForNetworkScreenController>().IsActive());
        ASSERT_EQ(Get<IUILayerService>().GetLayer(kLayer)->ActiveContentCount(), 0);
    }
    EXPECT_LE(countAfterTwoBoots(), modelsBefore);
}

}  // namespace
}  // namespace Tallow
