#include "client/gameflow/states/AbstractState.h"

#include <gtest/gtest.h>

#include <utility>

namespace Tallow {
namespace {

std::string story;

struct Teller : EmptyGameState {
    using EmptyGameState::EmptyGameState;
    using EmptyGameState::NotifySelfComplete;

    std::function<void()> entered = [] {}, updated = [] {};

    void OnEnter() override { Tell("+"), entered(); }
    void OnExit() override { Tell("-"); }
    void OnUpdate(float) override { Tell("~"), updated(); }
    void Completed() { Tell("!"); }
    void SwitchToB() { TriggerTransition(2); }
    void Tell(const char* sign) { story += sign + std::string(Name()); }
};

// R has the children A and B, and A has the child L. A and L are the default children.
struct StateTest : testing::Test {
    Teller root{"R"}, a{"A"}, b{"B"}, leaf{"L"};

    StateTest() {
        story.clear();
        root.RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, root.AddChild(a));
        a.RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, a.AddChild(leaf));
        root.AddChild(b);
    }
    static std::string Story() { return std::exchange(story, ""); }
};

TEST_F(StateTest, EntersFromTheRootAndUpdatesAndLeavesFromTheLeaf) {
    root.Enter();
    EXPECT_EQ(root.ActiveLeafName(), "L");
    root.SetCondition([] { return true; },
                      [&] { root.SetCondition([] { return true; }, [] { story += "?"; }); });
    root.Update(1);
    root.Exit();
    EXPECT_EQ(Story(), "+R+A+L~L~A~R?-L-A-R");
    EXPECT_FALSE(leaf.IsActive() || a.IsActive() || root.IsActive());
}

TEST_F(StateTest, AnActiveChildIsEnteredAgainOnlyByATransitionFromItselfToItself) {
    root.RegisterTransitionFromAnyChildToChild(7, a);
    root.RegisterTransitionFromChildToChild(8, a, a);
    root.Enter();
    Story();
    EXPECT_FALSE(root.TriggerTransition(7));
    EXPECT_TRUE(root.CanCurrentlyHandleTransition(8));
    EXPECT_FALSE(root.CanCurrentlyHandleTransitionNonReentrant(8));
    EXPECT_TRUE(root.TriggerTransition(8));
    EXPECT_EQ(Story(), "-L-A+A+L");
}

TEST_F(StateTest, OnlyTheDeepestStateMakesATransitionButAllStatesHandleAnEvent) {
    a.RegisterTransitionFromChildToChild(3, leaf, leaf);
    root.RegisterTransitionFromChildToChild(3, a, b);
    root.RegisterEvent(3, [] { story += "root"; });
    leaf.RegisterEvent<int>(3, [](int number) { story += std::to_string(number); });
    root.Enter();
    Story();
    root.TriggerTransition(3);
    root.TriggerEvent(3, 42);
    EXPECT_EQ(Story(), "-L+L42root");
    EXPECT_THROW(root.TriggerEvent(3), std::logic_error);
}

TEST_F(StateTest, AStateThatCompletesDuringItsEntryEntersNoChild) {
    root.RegisterTransitionFromChildOnCompleteToChild(a, a);
    root.RegisterTransitionFromChildOnCompleteToChild(a, b);
    Larkhill::Subscribe<&Teller::Completed>(a.OnCompletedEvent, &a);
    a.entered = [&] { a.NotifySelfComplete(); };
    root.Enter();
    EXPECT_EQ(Story(), "+R+A-A+B!A");
    EXPECT_FALSE(leaf.IsActive());
}

TEST_F(StateTest, AStateEnteredDuringAnUpdateIsNotUpdatedBeforeTheNextUpdate) {
    root.RegisterTransitionFromAnyChildToChild(1, b);
    leaf.updated = [&] { root.TriggerTransition(1); };
    root.Enter();
    Story();
    root.Update(1);
    EXPECT_EQ(Story(), "~L-L-A+B~A~R");
}

TEST_F(StateTest, OnlySubscriptionsThatAnActiveStateMadeEndAtItsExit) {
    Larkhill::Event<> rang;
    // b subscribes while it is inactive, as a state does in its constructor.
    Larkhill::Subscribe<&Teller::Completed>(a.OnCompletedEvent, &b);
    root.RegisterTransitionFromAnyChildToChild(1, a);
    root.RegisterTransitionFromAnyChildToChild(2, b);
    root.entered = [&] { Larkhill::Subscribe<&Teller::SwitchToB>(rang, &root); };
    a.entered = [&] { Larkhill::Subscribe<&Teller::Completed>(rang, &a); };
    root.Enter();
    Story();
    rang();
    EXPECT_EQ(Story(), "-L-A+B") << "A is left before its turn has come";
    root.TriggerTransition(1);
    Story();
    a.Completed();
    a.NotifySelfComplete();
    EXPECT_EQ(Story(), "!A!B");
}

TEST_F(StateTest, ThrowsForEqualNamesEqualTransitionsAndTargetsThatAreNoChildren) {
    Teller twin{"A"};
    EXPECT_THROW(root.AddChild(twin), std::logic_error);
    EXPECT_THROW(root.RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, b), std::logic_error);
    root.RegisterTransitionFromAnyChildToChild(1, leaf);
    root.Enter();
    EXPECT_THROW(root.TriggerTransition(1), std::logic_error);
}

}  // namespace
}  // namespace Tallow
