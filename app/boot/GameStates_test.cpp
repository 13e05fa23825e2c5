#include "app/boot/Boot_testing.h"
#include "client/foundation/injection/Module.h"
#include "client/gameflow/hub/GameHubModel.h"
#include "client/gameflow/hub/GameHubState.h"
#include "client/gameflow/landing/GameLandingModel.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/gameflow/machine/VoidGameState.h"
#include "client/gameflow/olderhub/GameHubModule.h"

namespace Tallow {
namespace {

class UninstalledStates final : public Larkhill::Module {
    void Configure() override {
        BindConcreteType<VoidGameState>();
        Install<GameHubModule>();
    }
};

struct GameStates : BootTest {
    void SetUp() override {
        player.Install(std::make_unique<UninstalledStates>());
        player.ReachHub();
        player.Get<TallowGameStateMachine>().AddTallowGameState(player.Get<VoidGameState>());
    }

    GameStateController& Controller() { return player.Get<GameStateController>(); }
};

struct GameStatesWithHub : GameStates {
    GameStatesWithHub() { player.UseFullBoot(); }
};

TEST_F(GameStates, TheFirstOfTwoTransitionsWinsAndATransitionToAMissingStateDoesNothing) {
    std::string heard;
    Controller().TransitionTo(TallowGameStateId::MenuStore, [&] { heard += "store "; });
    EXPECT_FALSE(player.Sees("LoadingScreen"));
    Controller().TransitionTo(TallowGameStateId::Void, [&] { heard += "void "; });
    Controller().TransitionTo(TallowGameStateId::GameHub, [&] { heard += "hub "; });
    player.WaitForScreen("empty");
    EXPECT_EQ(heard, "void ");
    EXPECT_TRUE(Controller().IsStateActive(TallowGameStateId::Void));
    EXPECT_FALSE(Controller().IsStateActive(TallowGameStateId::GameHub));

    // A transition from Void to Void changes no screen, but calls its callback, which leads on to the hub.
    Controller().TransitionTo(TallowGameStateId::Void,
                              [&] { Controller().TransitionTo(TallowGameStateId::GameHub); });
    player.WaitForScreen("home");
    EXPECT_EQ(Controller().ActiveLeafStateId(), TallowGameStateId::GameHub);
}

TEST_F(GameStates, TheHubDoesNotOpenWhenItIsLeftBeforeTheServerHasAnswered) {
    Controller().TransitionToWithoutLoadingScreen(TallowGameStateId::GameHub);
    Controller().TransitionToWithoutLoadingScreen(TallowGameStateId::Void);
    player.Wait(2);
    EXPECT_TRUE(player.IsOn("empty"));
}

TEST_F(GameStates, OnlyTheTransitionToHomeSetsTheLandingsView) {
    GameLandingViewType& view = player.Get<GameLandingModel>().CurrentView;
    view = GameLandingViewType::LevelPreview;
    player.Navigate("enter_empty");
    player.Navigate("enter_game_landing");
    EXPECT_EQ(view, GameLandingViewType::LevelPreview);
    player.Navigate("enter_home");
    EXPECT_EQ(view, GameLandingViewType::HomeScreen);
}

TEST_F(GameStatesWithHub, TheOlderHubOpensTheStoreFirstAndLeadsOnToTheTeam) {
    auto& machine = player.Get<TallowGameStateMachine>();
    auto& hub = player.Get<GameHubState>();
    constexpr int32_t kOlderHub = 100;  // an unused transition id, because GameHub leads to the present hub
    machine.AddChild(hub);
    machine.RegisterTransitionFromAnyChildToChild(kOlderHub, hub);
    machine.RegisterGameHubSubstate(hub);
    player.Get<GameHubSubstateBuilder>().AddGameHubSubstates(hub);
    player.Get<GameHubModel>().SetEntryData(GameHubEntryType::Store, nullptr);

    machine.TriggerTransition(kOlderHub);
    player.WaitUntil("the older hub", [&] { return machine.IsStateActive(TallowGameStateId::GameHub); });
    EXPECT_TRUE(machine.IsStateActive(TallowGameStateId::MenuStore));
    player.WaitForScreen("store");

    machine.TriggerTransition(TallowGameStateId::MenuTeamManager);
    EXPECT_EQ(machine.ActiveLeafName(), "TeamManagerState");
}

}  // namespace
}  // namespace Tallow
