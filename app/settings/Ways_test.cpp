#include "app/Player_testing.h"
#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"
#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"
#include "engine/pointer/Hand.h"
#include "server/LocalServer.h"

namespace Tallow {

// Provides the models that the buttons of a bar bind to.
class TestBarDataProvider final : public UIDataProvider {
  public:
    ModelRef<EnumModel<TallowGameStateId>> menu;
    ModelRef<BoolModel> wantsSettings;

  private:
    void Initialize() override {
        menu = AddModel(EnumModel<TallowGameStateId>::Create("OpenMenu", TallowGameStateId::MenuArena));
        wantsSettings = AddModel(BoolModel::Create("WantsSettings", false));
    }
};
AUTHORED(TestBarDataProvider, UIDataProviderBase);

namespace {

using Ways = PlayerTest;

TEST_F(Ways, EachScreenAndPopupIsLeftByItsButtonAndByTheBackKey) {
    struct Way {
        const char *from, *transition, *state, *closeButton;
    };
    player.ReachHub();
    for (const Way& way : {Way{"enter_home", "open_level_preview", "preview", "closePreview"},
                           {"enter_home", "enter_settings", "settings", "close"},
                           {"enter_home", "enter_team", "collection", "close"},
                           {"enter_home", "player_profile", "profile", "closeProfile"},
                           {"enter_home", "open_event_hub", "eventHub", "close"},
                           {"enter_home", "show_refill_lives", "refillLives", "closeLives"},
                           {"enter_home", "open_event_info", "eventInfo", "closeEventInfo"},
                           {"enter_settings", "open_privacy", "privacy", "closePrivacy"},
                           {"open_level_preview", "open_level_list", "levelList", "closeLevels"}}) {
        for (const bool isByKey : {false, true}) {
            SCOPED_TRACE(std::string(way.state) + (isByKey ? " by the key" : " by its button"));
            player.Navigate(way.from);
            player.Navigate(way.transition);
            player.WaitForScreen(way.state);
            if (isByKey)
                player.PressBack();
            else
                player.Tap(way.closeButton);
            player.WaitUntil("its end", [&] { return !player.IsOn(way.state); });
            player.WaitForScreen("landing");
            EXPECT_FALSE(player.Get<InputBlockerController>().IsActive());
        }
    }
}

TEST_F(Ways, TheEnterKeyPressesTheOnlyButtonOfASign) {
    struct Sign {
        const char *transition, *state;
        bool isAnswered;
    };
    player.ReachHub();
    for (const Sign& sign : {Sign{"show_lmt_ending_soon_popup", "lmtEnding", true},
                             {"show_event_end_popup", "eventEnd", true},
                             // The player has all lives, so this screen has only one button, "OK".
                             {"show_refill_lives", "refillLives", true},
                             {"open_language", "languages", false}}) {
        SCOPED_TRACE(sign.state);
        player.Navigate(sign.transition);
        player.WaitForScreen(sign.state);
        player.Wait(1);
        player.Hand().PressKey(Engine::Key::Enter);
        player.Rest();
        EXPECT_EQ(!player.IsOn(sign.state), sign.isAnswered);
        if (player.IsOn(sign.state)) player.PressBack();
        player.Rest();
    }
}

TEST_F(Ways, LeavingTheListOfLevelsTwiceDuringASlowCallLeadsHomeOnce) {
    player.ReachHub();
    player.Navigate("open_level_preview");
    player.Navigate("open_level_list");
    player.WaitForScreen("levelList");
    player.Server().Script("nvs/v1/global", {.delivery = GameServer::Delivery::HeldBack});
    player.PressBack();
    player.Wait(2);
    if (Engine::Hand::CanTouch("closeLevels")) player.Hand().Tap("closeLevels");
    player.Wait(2);
    player.Server().ReleaseHeld();
    player.WaitForScreen("landing");
}

TEST_F(Ways, TheGameCanEndOrRebootAtAnyFrameBetweenTwoScreens) {
    for (int frames = 0; frames < 6; ++frames) {
        player.ReachHub();
        player.Navigate("open_level_preview");
        TallowNavigationManager::HandleNavigation("enter_home");
        player.Wait(frames * frames * Player::kFrameTime);
        if (frames % 2)
            player.SoftReboot();
        else
            player.Quit();
    }
}

TEST_F(Ways, ABarShowsTheOpenMenuAndABinderNavigatesByItsModel) {
    Engine::Assets::AddJson("ways.Bar", R"({"components": [
        {"type": "AdvancedNavigationBinder", "DataKey": "WantsSettings", "_navigationActions": [["enter_settings", "BooleanCheck"]]}],
      "children": [{"id": "storeTab", "components": [
        {"type": "BottomNavigationButtonBinder", "DataKey": "OpenMenu", "_state": "MenuStore", "_container": "@storeTab",
         "_activeBackground": "@tabLit", "_inactiveBackground": "@tabDim", "_lockIcon": "@tabLock", "_lockedIfFlagNotSet": "MetMabel"}],
        "children": [{"id": "tabLit"}, {"id": "tabDim"}, {"id": "tabLock"}]}]})");
    player.ReachHub();
    auto* bar = player.Get<IUIDataProvidingService>().AddDataProvider<TestBarDataProvider>();
    Engine::Instantiate(Engine::Assets::Load<Engine::Template>("ways.Bar")->Root(),
                        Engine::Hand::FindAll("garden").at(0));
    const auto isShown = [](const char* name) { return !Engine::Hand::FindAll(name).empty(); };
    player.Wait(0.5);
    EXPECT_TRUE(isShown("tabDim"));
    EXPECT_FALSE(isShown("tabLit"));
    EXPECT_FALSE(isShown("tabLock")) << "there are no lessons";

    bar->menu->SetValue(TallowGameStateId::MenuStore);
    player.Wait(0.2);
    EXPECT_TRUE(isShown("tabLit"));
    EXPECT_FALSE(isShown("tabDim"));
    EXPECT_TRUE(player.IsOn("home"));

    bar->wantsSettings->SetValue(true);
    player.WaitForScreen("settings");
}

}  // namespace
}  // namespace Tallow
