#include "client/meta/tutorial/actions/ActionFactory.h"
#include "client/meta/tutorial/actions/WaitActions.h"
#include "client/meta/tutorial/pointers/GridCellHighlights.h"
#include "client/meta/tutorial/Tutorial_testing.h"
#include "engine/anim/ClipPlayer.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

using Actions = TutorialTest;

TEST_F(Actions, WaitsEndStrictlyAfterTheirTime) {
    Run("{WaitForTime: {SecondsToWait: 1}}," + Mark("done"));
    TutorialActionWait blocking(Services(), 1, true);
    blocking.Enter();
    for (int frame = 1; frame <= 3; ++frame) {
        EXPECT_TRUE(IsInputBlocked());
        Engine::Step(0.5f);
        blocking.Evaluate();
        EXPECT_EQ(HasMark("done"), frame == 3) << frame;
        EXPECT_EQ(blocking.IsComplete(), frame == 3) << frame;
    }
    blocking.Exit();
    hand.Wait(1);
    EXPECT_FALSE(IsInputBlocked());
}

TEST_F(Actions, AChainTakesOneActionAFrame) {
    Teach("");
    TutorialActionChain chain(Services());
    for (const char* name : {"a", "b", "c"})
        chain.AddAction(std::make_unique<InstantTutorialAction>([=, this] { Tell(name); }));
    chain.Enter();
    while (!chain.IsComplete()) {
        Tell("|");
        chain.Evaluate();
    }
    EXPECT_EQ(TakeStory(), "a | b | c |");
    EXPECT_TRUE(IsInputBlocked());  // it stays blocked until the chain is exited
    chain.Exit();
    EXPECT_FALSE(IsInputBlocked());
}

TEST_F(Actions, AnEventCountsOnlyDuringItsWaitAndIsCaseSensitive) {
    Run("{WaitForTime: {}}, {WaitForEvent: {EventId: 'x'}}," + Mark("done"));
    Scripts().HandleTutorialEvent("x");
    Settle();
    Scripts().HandleTutorialEvent("X");
    Settle();
    EXPECT_FALSE(HasMark("done"));
    Scripts().HandleTutorialEvent("x");
    Settle(1);
    EXPECT_TRUE(HasMark("done"));
}

TEST_F(Actions, AnAbortedDragAndDropRemovesItsTapCatcherAndItsAllowedObject) {
    for (const std::string end : {"Tap: {}", "TapTarget: {TargetId: 'LEFT'}"}) {
        Run("{DragAndDrop: {StartTutorialTargetId: 'LEFT', EndTutorialTargetId: 'RIGHT', " + end + "}}",
            "AbortEvents: ['stop'], AbortActions: [{HideBouncingArrow: {}}]");
        const Engine::Vector2 right = hand.Find("RIGHT").Position().XY();
        Settle(10);
        EXPECT_TRUE(Sees("prefab.Tutorial.ui_InvisibleFullScreenTapButton") ||
                    !Services().Lists->IsAllowListEmpty())
            << end;
        Scripts().HandleTutorialEvent("stop");
        Settle(1);
        hand.Tap(right);
        EXPECT_EQ(TakeStory(), "-A end status (RIGHT)") << end;
        EXPECT_FALSE(Sees("tutorialArrow"));
    }
}

TEST_F(Actions, ATapAnywhereReachesNoButtonButATapOnTheTargetDoes) {
    Run("{ShowOverlayText: {Message: 'x'}}, {WaitForTapFullScreen: {}}," + Mark("anywhere") +
        ", {WaitForTapOnTarget: {TargetId: 'LEFT'}}," + Mark("target"));
    const Engine::Vector2 right = hand.Find("RIGHT").Position().XY();
    EXPECT_TRUE(IsInputBlocked());
    Settle(10);
    EXPECT_TRUE(Sees("tapSign"));
    hand.Tap(right);
    Settle();
    EXPECT_TRUE(HasMark("anywhere"));
    EXPECT_FALSE(Sees("tapSign")) << "a tap just anywhere doesn't go on now";
    hand.Tap("RIGHT");
    EXPECT_FALSE(HasMark("target"));
    hand.Tap("LEFT");
    Settle();
    EXPECT_TRUE(HasMark("target") && Services().Lists->IsAllowListEmpty());
    EXPECT_EQ(TakeStory(), "(LEFT)");
}

TEST_F(Actions, ATapOnATargetWithClearOnTapFiresATriggerAndUnlocksTheOtherButtons) {
    Teach(
        R"({Alias: 'A', Triggers: ['go'], Actions: [{AddToAllowList: {TutorialTargetId: 'LEFT', ClearOnTap: true}}]},
             {Alias: 'Tapped', Triggers: ['TutTargetTrigger_LEFT']})");
    AddButton("LEFT", {-400, 0});
    AddButton("RIGHT", {400, 0});
    Scripts().Trigger("go", true);
    hand.Wait(1);
    TakeStory();
    hand.Tap("RIGHT");
    EXPECT_EQ(TakeStory(), "");
    Services().Controller->SetCacheAllRequestsEnabled(true);
    hand.Tap("LEFT");
    Settle();
    hand.Tap("RIGHT");
    EXPECT_EQ(TakeStory(), "+Tapped (LEFT) -Tapped end status (RIGHT)");
}

TEST_F(Actions, TheAllowAndDenyListsAndTheInputBlockerOutlastTheScript) {
    Run(Mark("a") + "," + Mark("b") +
        R"(, {RemoveFromDenyList: {TutorialTargetId: 'a'}}, {StopBlockingInput: {}},
        {BlockInput: {}}, {BlockInput: {}}, {StopBlockingInput: {}}, {AddToAllowList: {TutorialTargetId: 'c'}})");
    hand.Wait(1);
    EXPECT_TRUE(!HasMark("a") && HasMark("b") && IsInputBlocked());
    EXPECT_FALSE(Services().Lists->IsAllowListEmpty());
    TutorialActionRemoveFromAllowList(Services(), "c")->Enter();
    EXPECT_TRUE(Services().Lists->IsAllowListEmpty());
}

TEST_F(Actions, ADeniedTargetWithoutAMessageRefusesInSilence) {
    Run(Mark("LEFT") + ", {AddToDenyList: {TutorialTargetId: 'RIGHT', DenyMessageLocId: 'HOME_PLAY'}}");
    hand.Wait(1);
    TakeStory();
    for (const std::string id : {"LEFT", "RIGHT"}) {
        hand.Tap(id);
        Settle();
        EXPECT_EQ(Sees("snackbar"), id == "RIGHT");
    }
    EXPECT_EQ(TakeStory(), "");
}

TEST_F(Actions, AScriptGoesOnIfItsTargetNeverAppears) {
    Run("{WaitForTapOnTarget: {TargetId: 'NONE'}}, {WaitUntilTargetIsAvailable: {TutorialTargetId: "
        "'NONE'}}," +
        Mark("waited") + ", {HighlightTarget: {TutorialTargetId: 'NONE'}}," + Mark("done"));
    hand.Wait(4.9f);
    EXPECT_TRUE(IsInputBlocked() && !HasMark("waited"));
    hand.Wait(10);
    EXPECT_TRUE(!IsInputBlocked() && HasMark("waited") && !HasMark("done"));
    hand.Wait(0.2f);
    EXPECT_TRUE(HasMark("done"));
    EXPECT_THAT(
        TakeErrors(),
        ElementsAre(
            "Tap target NONE does not exist!",
            "[TutorialActionWaitUntilTargetIsAvailable] Target ID not found after 5 seconds! Target ID: NONE",
            "[TutorialActionHighlightTarget] Target ID not found after 10 seconds! Target ID: NONE"));
}

TEST_F(Actions, AHighlightWaitsForItsTargetInEachRun) {
    Run(R"({HighlightTarget: {TutorialTargetId: 'LATE', AnimationName: 'clip.tutorial.pulse'}},
           {WaitForEvent: {EventId: 'x'}}, {UnhighlightTarget: {TutorialTargetId: 'LATE'}})");
    for (int run = 0; run < 2; ++run) {
        hand.Wait(6);
        Engine::SceneObject& late = AddButton("LATE");
        hand.Wait(0.3f);
        EXPECT_GT(late.LocalScale().x, 1.05f);
        Scripts().HandleTutorialEvent("x");
        hand.Wait(1);
        EXPECT_EQ(late.LocalScale().x, 1);
        Engine::DestroyNow(late);
        Scripts().Trigger("go", true);
    }
}

TEST_F(Actions, CellMarkersFollowTheListOfCells) {
    const auto highlight = [](const std::string& id) {
        return "{HighlightGridCell: {TutorialTargetId: '" + id + "', AnimationName: 'clip.tutorial.pulse'}},";
    };
    Run(highlight("LEFT") + highlight("LEFT") + "{WaitForTime: {SecondsToWait: 0.5}}," + highlight("RIGHT") +
        "{UnhighlightGridCell: {TutorialTargetId: 'LEFT'}}");
    const auto markers = [] { return Engine::Hand::FindAll("cellMarker"); };
    hand.Wait(0.4f);
    ASSERT_EQ(markers().size(), 1u);
    EXPECT_EQ(markers()[0]->Position().XY(), hand.Find("LEFT").Position().XY());
    EXPECT_TRUE(markers()[0]->Get<Engine::ClipPlayer>()->IsPlaying());
    hand.Wait(1);
    EXPECT_EQ(markers().size(), 2u);
    Services().Cells->UnhighlightGridCell("LEFT");
    Settle();
    EXPECT_EQ(markers().size(), 1u);
    TutorialActionClearHighlightedGridCells(Services())->Enter();
    Rest();
    EXPECT_FALSE(Popups().IsAnyPopupActive());

    Services().Cells->HighlightGridCell("LEFT", "clip.tutorial.pulse");
    Rest();
    EXPECT_EQ(markers().size(), 1u);
}

}  // namespace
}  // namespace Tallow
