#include "client/foundation/log/Log_testing.h"
#include "client/ui/stately/NavigationManager.h"
#include "client/ui/stately/StateTransitionIntent.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using Engine::SceneObject;
using testing::ElementsAre;

// A behaviour that records the calls of its hooks. For a state named A it writes "+A" for loading, "A" for
// entering, "-A" for unloading and "/A" for leaving.
struct Tracer : StatelyBehaviour {
    void OnStateStartLoading() override { *trace += " +" + Name(); }
    void OnStateEnter() override { *trace += " " + Name(); }
    void OnStateStartUnloading() override { *trace += " -" + Name(); }
    void OnStateLeave() override { *trace += " /" + Name(); }
    bool IsDoneLoading() const override { return !isSlow; }
    bool IsDoneUnloading() const override { return !isSlow; }
    bool HandleStateEvent(int32_t, ActionParams) override { return *trace += " ?" + Name(), takesEvents; }

    std::string* trace = nullptr;
    bool isSlow = false, takesEvents = false;
};

// A behaviour that shows a panel. For a state named A it writes "<A" when the panel is shown before the state
// is loaded, and ">A" when the panel is withdrawn.
struct Screen final : StatelyBehaviour, IDesiredPanels {
    std::vector<std::string> GetDesiredPanelsToLoad() const override { return {"panel"}; }
    std::vector<std::string> GetDesiredPanelsToUnload() const override { return {}; }
    void ShowAhead() override { *trace += " <" + Name(); }
    bool IsInSight() const override { return isInSight; }
    void Withdraw() override { *trace += " >" + Name(); }

    std::string* trace = nullptr;
    bool isInSight = false;
};

struct Stately : ClientTest, Larkhill::Object {
    Stately() {
        Subscribe<&Stately::OnComplete>(navigation.NavTransitionComplete, this);
        for (StatelyStateMachine* state : {&a, &a2, &b, &m, &m2})
            root.Transitions.push_back({state, "to" + state->Name()});
    }
    void OnComplete(std::string_view state) { trace += " !" + std::string(state); }

    StatelyStateMachine& State(const char* name, StatelyStateMachine* parent) {
        SceneObject& object = SceneObject::Create(name, parent ? &parent->Object() : nullptr);
        auto& state = object.Add<StatelyStateMachine>();
        object.Add<Tracer>().trace = &trace;
        if (parent && !parent->DefaultState) parent->DefaultState = state;
        return state;
    }
    static Tracer& TracerOf(StatelyState& state) { return *state.Object().Get<Tracer>(); }
    Screen& AddScreen(StatelyState& state) {
        auto& screen = state.Object().Add<Screen>();
        screen.trace = &trace;
        return screen;
    }
    StatelyManager& Start() {
        StatelyManager& manager = navigation.AddNavspace("screens", root, 0, true);
        trace.clear();
        return manager;
    }
    std::string Go(const char* transition) {
        navigation.HandleNavigationRequest(transition);
        return std::exchange(trace, {});
    }
    std::string Frame() {
        navigation.Update(0.1f);
        return std::exchange(trace, {});
    }

    std::string trace;
    NavigationManager navigation;
    StatelyStateMachine &root = State("R", nullptr), &a = State("A", &root), &a1 = State("A1", &a),
                        &a2 = State("A2", &a), &b = State("B", &root), &m = State("M", &root),
                        &m1 = State("M1", &m), &m2 = State("M2", &m);
};

TEST_F(Stately, LeavesFromTheInsideAndEntersFromTheOutside) {
    StatelyManager& manager = Start();
    EXPECT_EQ(navigation.GetStatelyInfo(), "R/A/A1\n");
    EXPECT_EQ(Go("toB"), " -A1 /A1 -A /A +B B !B");
    EXPECT_EQ(Go("toB"), " -B /B +B B !B");
    EXPECT_EQ(Go("nowhere"), "");
    EXPECT_THAT(manager.PreviousStateArray(), ElementsAre(&b, &a1));
    EXPECT_EQ(Go("toA"), " -B /B +A A +A1 A1 !A1");
    EXPECT_EQ(Go("toA2"), " -A1 /A1 +A2 A2 !A2");
    manager.GoToPreviousState();
    EXPECT_EQ(Frame(), " -A2 /A2 +A1 A1 !A1");
    EXPECT_TRUE(manager.PreviousStateArray().empty());
}

TEST_F(Stately, AnAutomaticTransitionReachesItsTargetEvenBelowASlowMachine) {
    b.Object().Add<StatelyAutoTransition>().TransitionName = "toM2";
    TracerOf(m).isSlow = true;
    Start();
    EXPECT_EQ(Go("toB"), " -A1 /A1 -A /A +B B -B /B +M");
    EXPECT_EQ(navigation.GetCurrentState("screens"), &m);
    TracerOf(m).isSlow = false;
    EXPECT_EQ(Frame(), " M +M2 M2 !M2");
}

TEST_F(Stately, ANavigationDuringAnotherNavigationLeavesAndLoadsNothingTwice) {
    StatelyNavigator& navigator = Start().Navigator();
    TracerOf(a).isSlow = true;
    Go("toB");
    navigator.NavigateToPath("R/A/A2");
    TracerOf(a).isSlow = false;
    EXPECT_EQ(Frame(), " /A +A A +A2 A2 !A2");

    TracerOf(m).isSlow = true;
    Go("toM");
    navigator.NavigateTo(m2);
    TracerOf(m).isSlow = false;
    EXPECT_EQ(Frame(), " M +M2 M2 !M2");
}

TEST_F(Stately, RequestsWaitForTheirTurnAndCompleteOnce) {
    Start();
    TracerOf(b).isSlow = true;
    Go("toB");
    EXPECT_EQ(Go("toM"), "");
    TracerOf(b).isSlow = false;
    EXPECT_EQ(Frame(), " B");
    EXPECT_TRUE(navigation.IsInTransition());
    EXPECT_EQ(Frame(), " -B /B +M M +M1 M1 !M1");
    EXPECT_FALSE(navigation.IsInTransition());
}

TEST_F(Stately, ARequestThatNoLongerLeadsAnywhereStillCompletesTheNavigationBeforeIt) {
    a.Transitions.push_back({&a2, "onlyFromA"});
    Start();
    TracerOf(a1).isSlow = true;
    Go("toB");
    Go("onlyFromA");
    TracerOf(a1).isSlow = false;
    Frame();
    EXPECT_TRUE(navigation.IsInTransition());
    EXPECT_EQ(Frame(), " !B");
    EXPECT_FALSE(navigation.IsInTransition());
}

TEST_F(Stately, TheOldScreenIsLeftWhenTheNextScreenIsInSight) {
    AddScreen(a1);
    AddScreen(m1);
    Screen& next = AddScreen(a2);
    StatelyNavigator& navigator = Start().Navigator();
    EXPECT_EQ(Go("toA2"), " <A2");
    EXPECT_EQ(Frame(), "");
    navigator.NavigateTo(a1);
    EXPECT_EQ(std::exchange(trace, {}), " >A2 -A1 /A1 +A1 A1 !A1") << "the navigation has gone elsewhere";

    Go("toA2");
    next.isInSight = true;
    EXPECT_EQ(Frame(), " -A1 /A1 +A2 A2 !A2");
    EXPECT_EQ(Go("toB"), " -A2 /A2 -A /A +B B !B");
    EXPECT_EQ(Go("toA2"), " -B /B +A A +A2 A2 !A2") << "B has no screen that could stay";
    EXPECT_EQ(Go("toM"), " <M1") << "A2 stays, although M1 is in another main branch";
}

TEST_F(Stately, TheNearestTransitionWinsEvenWithoutATarget) {
    a.Transitions.push_back({nullptr, "toB"});
    a1.Transitions.push_back({m2, "toM"});
    Start();
    EXPECT_EQ(Go("toB"), "");
    EXPECT_THAT(Go("toM"), testing::EndsWith("!M2"));
}

TEST_F(Stately, EventsGoUpEachSpaceFromTheHighestPriorityDown) {
    StatelyStateMachine& popups = State("P", nullptr);
    State("P1", &popups);
    navigation.AddNavspace("popups", popups, 5, true);
    TracerOf(a).takesEvents = true;
    Start();
    EXPECT_TRUE(navigation.DispatchStateEvent(0));
    EXPECT_EQ(trace, " ?P1 ?P ?A1 ?A");
}

TEST_F(Stately, AMachineWithoutADefaultIsLoggedAndBlocksNothing) {
    m.DefaultState = nullptr;
    Start();
    Go("toM");
    EXPECT_THAT(std::exchange(errors, {}),
                ElementsAre("Failed to navigate to next state. R/M is missing the default state"));
    EXPECT_EQ(Go("toB"), " -M /M +B B !B");
}

TEST_F(Stately, AStateIsEnteredAnewWhenItsMarkedFieldsAreOutOfDate) {
    struct Marked : StatelyBehaviour {
        Marked() { MarkInjectable("level", &level, false); }
        int32_t level = 0;
    };
    auto& marked = a.Object().Add<Marked>();
    Start().Properties.SetProperty("level", 7);
    EXPECT_EQ(Go("toA2"), " -A1 /A1 -A /A +A A +A2 A2 !A2");
    EXPECT_EQ(marked.level, 7);
    EXPECT_EQ(Go("toA2"), " -A2 /A2 +A2 A2 !A2");
}

TEST_F(Stately, AReferenceRunsACopyOfAMachineUnderItsOwnPath) {
    auto& flow = SceneObject::Create("flow").Add<StatelyStateMachine>();
    flow.DefaultState = SceneObject::Create("step", &flow.Object()).Add<StatelyState>();
    auto& holder = SceneObject::Create("holder").Add<StateMachineReference>();
    holder.Reference = flow;
    auto& runner = holder.Object().Add<StateMachineRunner>();
    runner.RootState = holder;
    Engine::Step(0.1f);
    EXPECT_EQ(runner.Manager.Active()->Path(), "holder/step");
    EXPECT_NE(runner.Manager.Active(), flow.DefaultState.Get());
    EXPECT_THAT(runner.History.Print(), testing::EndsWith("step - StartLoading\nstep - Entered\n"));
}

TEST_F(Stately, ACircleOfStatesIsLoggedAndTheNextRequestLeavesIt) {
    b.Object().Add<StatelyAutoTransition>().TransitionName = "toB";
    Start();
    m.DefaultState = m;
    for (const char* circle : {"toB", "toM"}) {
        Go(circle);
        EXPECT_THAT(std::exchange(errors, {}), testing::Contains(testing::HasSubstr("circle"))) << circle;
        Frame();
        EXPECT_THAT(Go("toA"), testing::EndsWith("+A A +A1 A1 !A1")) << circle;
    }
}

TEST_F(Stately, ARequestWithAnIntentNavigatesLikeAnyOther) {
    Start();
    NavigationRequestWithIntent request{"toB", {}};
    request.TransitionIntent.AddExtra("tab", 1);
    request.TransitionIntent.AddExtra("tab", 2);
    navigation.HandleNavigationRequest(request);
    EXPECT_EQ(navigation.GetCurrentState("screens"), &b);
    EXPECT_EQ(std::get<int32_t>(request.TransitionIntent.GetExtra("tab", 0)), 2);
    EXPECT_EQ(std::get<int32_t>(request.TransitionIntent.GetExtra("page", 7)), 7);
}

}  // namespace
}  // namespace Tallow
