#include "app/boot/Boot_testing.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/network/calls/GameServerCallContext.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/connectivity/NetworkInitialization.h"
#include "client/ui/networkstatus/NetworkConnectivityLostReporter.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Template.h"
#include "engine/pointer/Hand.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {
namespace {

struct NetworkSigns : BootTest {
    void Report(GameServerCallApiAlias alias, NetworkCallStatus status, bool isDelayed = false) {
        player.Get<GameEventManager>().Broadcast(GameEvents::Network::GameServerCallStatusChanged,
                                                 {alias, status, isDelayed});
    }
    bool IsCovered() { return player.Get<WaitForNetworkScreenController>().IsActive(); }
};

TEST_F(NetworkSigns, ALostNetworkIsReportedUnlessNoticesArePaused) {
    player.ReachHub();
    player.Get<NetworkInitialization>().Initialize({});
    player.Wait(0.2);
    EXPECT_FALSE(player.Sees("noNetwork"));
    Kestrel::Control::SetNetwork(int32_t(NetworkStatus::StatusNone), false);
    player.WaitFor("noNetwork");
    player.Wait(0.3);
    player.SavePicture("boot-no-network");

    player.Get<NetworkConnectivityMonitor>().ToggleNetworkErrorDialogPopup(false);
    EXPECT_FALSE(player.Sees("noNetwork"));
    player.Get<NetworkConnectivityMonitor>().ToggleNetworkErrorDialogPopup(true);
    player.WaitFor("noNetwork");

    auto& reporter =
        static_cast<NetworkConnectivityLostReporter&>(player.Get<INetworkConnectivityLostReporter>());
    reporter.TurnOffNoNetworkConnectivityIndicator();
    EXPECT_FALSE(player.Sees("noNetwork"));
    reporter.ShowErrorsIfPossible();
    player.WaitFor("noNetwork");
    Kestrel::Control::SetNetwork(int32_t(NetworkStatus::StatusOk), true);
    player.WaitUntilGone("noNetwork", 1);
}

TEST_F(NetworkSigns, ALongCallShowsTheWaitScreenUnlessAButtonShowsTheCall) {
    using GameServerCallApiAlias::ClaimReward, GameServerCallApiAlias::StartBattle;
    using enum NetworkCallStatus;
    Engine::Assets::AddJson("test.WaitingPanel", R"({"base": "ui.Panel", "children": [
        {"id": "claim", "base": "ui.Button", "text": "GENERIC_OK"},
        {"id": "claiming", "base": "ui.Spinner"},
        {"components": [{"type": "WaitForNetworkBinder", "DataKey": "ClaimRewardCallStatus.IsInProgress",
                         "_button": "@claim", "_waitingContents": "@claiming"}]}]})");
    Engine::Assets::AddJson(
        "test.WaitingSpace",
        R"({"base": "nav.Space", "default": "@waiting", "transitions": [["@over", "test_leave"]],
        "children": [{"id": "over", "base": "nav.Space"},
                     {"id": "waiting", "base": "nav.Screen", "panels": ["test.WaitingPanel"], "providers": ["GenericNetworkCallStatusDataProvider"]}]})");
    player.ReachHub();
    auto& space = *Engine::Ref(
        Engine::Instantiate(Engine::Assets::Load<Engine::Template>("test.WaitingSpace")->Root()));
    player.Get<INavigationService>().AddNavSpace({"Test", 50, space.Get<StatelyStateMachine>()});
    player.WaitForScreen("waiting");
    EXPECT_FALSE(player.Sees("claiming"));

    Report(StartBattle, InProgress);
    Report(StartBattle, InProgress);
    player.Wait(1);
    player.SavePicture("boot-waiting");
    Report(StartBattle, Failed);
    Report(StartBattle, Succeeded, true);
    EXPECT_TRUE(IsCovered());
    player.Frame();
    EXPECT_FALSE(IsCovered());

    Report(ClaimReward, InProgress);
    player.WaitFor("claiming");
    EXPECT_FALSE(IsCovered());
    EXPECT_FALSE(Engine::Hand::CanTouch("claim"));
    Report(ClaimReward, Succeeded);
    player.WaitUntilGone("claiming", 1);
    EXPECT_TRUE(Engine::Hand::CanTouch("claim"));

    Report(StartBattle, InProgress);
    player.Navigate("test_leave");
    EXPECT_FALSE(IsCovered());
}

}  // namespace
}  // namespace Tallow
