#include "client/meta/tutorial/conditions/DefinedCondition.h"
#include "client/meta/tutorial/conditions/LogicalConditions.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/meta/tutorial/scripts/TutorialScriptBuilder.h"
#include "client/meta/tutorial/Tutorial_testing.h"
#include "client/namedvalues/NamedValueLayers.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Scripts : TutorialTest {
    static ITutorialScriptManager& Manager() { return TutorialTest::Scripts(); }
    static bool IsComplete(std::string_view alias) { return Services().State->IsTutorialComplete(alias); }
    const std::string waitForX = "{WaitForEvent: {EventId: 'x'}}";
};

TEST_F(Scripts, ATriggerRunsAllItsScriptsBeforeTheScriptsThatTheirEndsTrigger) {
    Teach(
        R"({Alias: 'C', Triggers: ['TutorialFinished_A']}, {Alias: 'A', Triggers: ['go', 'TutorialFinished_C']},
             {Alias: 'B', Triggers: ['go']}, {Alias: 'D', Triggers: ['later']})");
    EXPECT_FALSE(Manager().Trigger("Go", true));
    EXPECT_TRUE(Manager().Trigger("go", true));
    EXPECT_TRUE(Manager().HandleBackButton());
    // While a script is active, Trigger returns whether _scriptsToActivate contains any scripts. If the
    // second argument is true, Trigger empties that list first.
    EXPECT_TRUE(Manager().Trigger("later", false));
    EXPECT_FALSE(Manager().Trigger("nothing", true));
    hand.Wait(3);
    // The end of C triggers A again. But A is not started twice within a chain.
    EXPECT_EQ(TakeStory(), "+A -A +B -B +D -D +C -C end status");
    EXPECT_FALSE(Manager().HandleBackButton());
    EXPECT_EQ(lastStart.PreviousTutorialId, "D");
    EXPECT_TRUE(Manager().Trigger("go", true));
}

TEST_F(Scripts, InstantActionsRunInOneFrameAndPostActionsAfterTheCompletionIsRecorded) {
    Run(Mark("one") + "," + Mark("two"),
        "TypeFlags: ['TUTORIAL_TYPE_FLAG_NONE', 'TUTORIAL_TYPE_FLAG_ONE_TIME', 40], PostActions: [" +
            Mark("post") + "]");
    EXPECT_TRUE(HasMark("two"));
    EXPECT_TRUE(IsComplete("A"));
    EXPECT_EQ(lastStart.ScriptFlags, TutorialScriptFlags::OneTime);
    hand.Wait(0.4f);
    EXPECT_FALSE(HasMark("post"));
    EXPECT_TRUE(IsInputBlocked());
    EXPECT_TRUE(Services().WaitScreen->IsActive());
    hand.Wait(0.2f);
    EXPECT_TRUE(HasMark("post"));
    EXPECT_FALSE(IsInputBlocked() || Services().WaitScreen->IsActive());
    EXPECT_FALSE(Manager().Trigger("go", true));
}

TEST_F(Scripts, AnAbortRunsTheAbortActionsAndRecordsNoCompletion) {
    Run(waitForX, "AbortEvents: ['stop'], PostActions: [" + Mark("post") + "], AbortActions: [" +
                      Mark("first") + "," + Mark("second") + "," + waitForX + "," + Mark("last") + "]");
    Manager().HandleTutorialEvent("stop");
    EXPECT_TRUE(HasMark("first"));
    EXPECT_FALSE(HasMark("second"));
    Settle(1);
    EXPECT_TRUE(HasMark("second"));
    Manager().HandleTutorialEvent("stop");  // ends the abort action that waits for "x"
    Settle(1);
    EXPECT_TRUE(HasMark("last"));
    EXPECT_FALSE(HasMark("post") || IsComplete("A"));
    EXPECT_EQ(TakeStory(), "-A end status");
}

TEST_F(Scripts, TheSkipActionsRunOnlyIfThereAreSkipConditionsAndAllHold) {
    const std::string holds = "{TutorialTargetExists: {TutorialTargetId: 'LEFT'}}";
    const std::string fails = "{TutorialTargetExists: {TutorialTargetId: 'NOWHERE'}}";
    for (const auto& [conditions, isSkipped] :
         {std::pair{std::string(), false}, {holds + "," + fails, false}, {holds, true}}) {
        Run(Mark("main"), "SkipConditions: [" + conditions + "], SkipActions: [" + Mark("skip") + "]");
        EXPECT_EQ(HasMark("skip"), isSkipped) << conditions;
        EXPECT_EQ(HasMark("main"), !isSkipped) << conditions;
        // The last main action records the tutorial's completion, and blocks input meanwhile. So input is
        // blocked only if the main actions have run.
        EXPECT_EQ(IsInputBlocked(), !isSkipped) << conditions;
    }
}

TEST_F(Scripts, APopupRestartsARestartableTimerButNotARegularTimer) {
    Teach(
        R"({Alias: 'Restartable', Triggers: ['go'], Timer: 5, TutorialTimerType: 'TUTORIAL_TIMER_TYPE_RESTARTABLE_TIMER'},
             {Alias: 'Regular', Triggers: ['go'], Timer: 5, TutorialTimerType: 'TUTORIAL_TIMER_TYPE_REGULAR_TIMER'})");
    Manager().Trigger("go", true);
    EXPECT_EQ(TakeStory(), "+Restartable +Regular");
    EXPECT_TRUE(Manager().IsActive());
    EXPECT_FALSE(Manager().HasActiveTutorial());
    hand.Wait(3);
    const int32_t popup = Popups().DisplayOneButtonGlobalPopup("", "", {}, "", false);
    hand.Wait(1.9f);
    EXPECT_EQ(TakeStory(), "");
    hand.Wait(0.2f);
    EXPECT_EQ(TakeStory(), "-Regular");
    hand.Wait(4.9f);
    Popups().DeactivatePopup(UILayerType::GlobalPopupLayer, popup);
    while (Popups().IsAnyPopupActive())
        Settle(1);
    hand.Wait(4.9f);
    EXPECT_EQ(TakeStory(), "");
    hand.Wait(0.2f);
    EXPECT_EQ(TakeStory(), "-Restartable");  // no "end": a timer is not part of a chain
    EXPECT_FALSE(IsComplete("Regular"));
}

TEST_F(Scripts, ATimerTellsWhetherItRanOutOrWasAborted) {
    Teach(
        R"({Alias: 'T', Triggers: ['go'], Timer: 1, TutorialTimerType: 1, AbortEvents: ['NavigationAction']},
             {Alias: 'RanOut', Triggers: ['Timer_T']}, {Alias: 'Left', Triggers: ['TutorialFinished_T']})");
    Manager().Trigger("go", true);
    hand.Wait(2);
    EXPECT_EQ(TakeStory(), "+T -T +RanOut -RanOut end status");
    Manager().Trigger("go", true);
    Manager().NotifyNavigationStartToCancelTimers();
    hand.Wait(2);
    EXPECT_EQ(TakeStory(), "+T -T +Left -Left end status");

    Manager().Trigger("go", true);
    Manager().KillActiveTutorial();
    EXPECT_FALSE(Manager().IsActive());
    EXPECT_TRUE(Manager().Trigger("go", true));
}

TEST_F(Scripts, ATimerCanStartItselfAgainAtItsEnd) {
    Teach(R"({Alias: 'T', Triggers: ['go', 'Timer_T'], Timer: 2, TutorialTimerType: 1},
             {Alias: 'EndsTheChain', Triggers: ['go']})");
    Manager().Trigger("go", true);
    hand.Wait(5);
    EXPECT_EQ(TakeStory(), "+T +EndsTheChain -EndsTheChain end status -T +T -T");
    EXPECT_FALSE(Manager().IsActive());  // if it stayed active, the back key could never pause a battle again
}

TEST_F(Scripts, ExclusionsAndTheThrottleStopRunningScripts) {
    Teach("{Alias: 'A', Triggers: ['go'], Actions: [{WaitForTapFullScreen: {}}]}");
    auto& overrides = Get<ServerNamedValueLayer>();
    Manager().Trigger("go", true);
    Settle();
    // Excludes only B, because " A" is not trimmed.
    overrides.Strings.SetValue(NamedStrings::FtueExclusions, "B, A");
    Settle();
    EXPECT_TRUE(Sees("prefab.Tutorial.ui_InvisibleFullScreenTapButton"));
    overrides.Strings.SetValue(NamedStrings::FtueExclusions, "B,A");
    Settle();
    EXPECT_EQ(TakeStory(), "+A status");
    EXPECT_FALSE(Sees("prefab.Tutorial.ui_InvisibleFullScreenTapButton") || Manager().Trigger("go", true));

    overrides.Strings.SetValue(NamedStrings::FtueExclusions, "");
    Settle();
    EXPECT_TRUE(Manager().Trigger("go", true));
    overrides.Throttles.SetValue(NamedThrottles::TutorialsEnabled, ThrottleStatus::Disabled);
    Settle();
    Manager().Enable(true);
    EXPECT_FALSE(Manager().TutorialsEnabled() || Manager().IsActive() || Manager().Trigger("go", true));
    EXPECT_FALSE(IsInputBlocked() || Sees("prefab.Tutorial.ui_InvisibleFullScreenTapButton"));
}

TEST_F(Scripts, AnInterruptedTutorialCanBeReenteredIfPlayerDataRemembersIt) {
    const std::string tutorials =
        "{Alias: 'First', Triggers: ['first'], TypeFlags: ['TUTORIAL_TYPE_FLAG_NO_REENTRY']},"
        "{Alias: 'A', Triggers: ['go'], TelemetryStep: 12, TypeFlags: ['TUTORIAL_TYPE_FLAG_MAIN'], Actions: "
        "[" +
        waitForX +
        "], ReentryConditions: [{TutorialTargetExists: {TutorialTargetId: 'HERE'}}], ReentryActions: [" +
        Mark("again") + "]}";
    Teach(tutorials);
    Manager().Trigger("first", true);
    EXPECT_EQ(playerData.reentry, "");
    EXPECT_EQ(lastStart.PreviousTutorialId, "none");
    hand.Wait(1);
    Manager().Trigger("go", true);
    EXPECT_FALSE(HasMark("again"));

    Teach(tutorials);
    EXPECT_FALSE(Manager().Trigger("TownMapEntry", true));
    AddButton("HERE");
    EXPECT_TRUE(Manager().Trigger("TownMapEntry", true));
    EXPECT_TRUE(HasMark("again") && lastStart.IsMainTutorial());
    EXPECT_EQ(lastStart.PreviousTutorialId + " " + lastStart.SequenceNumber, "First 12");
    EXPECT_EQ(lastStart.AttemptNumber, 2u);
    Manager().HandleTutorialEvent("x");
    hand.Wait(1);
    EXPECT_FALSE(Manager().Trigger("TownMapEntry", true));
}

TEST_F(Scripts, AreBuiltWithoutThePartsThatTheParserCannotRead) {
    Teach(
        R"({Alias: 'A', Checkpoint: [7, 9], Triggers: ['go', 'go'], Conditions: [{HasSeenBoss: {}}, {}], Actions: [{}]},
             {Alias: 'T', Triggers: ['time'], TutorialTimerType: 1, Actions: [{BlockInput: {}}]})");
    EXPECT_THAT(TakeErrors(),
                ElementsAre(R"([TutorialScript] Parse Error: Tutorial "A" already contains trigger "go")",
                            "[TutorialScript] Parse Error: Unsupported condition HasSeenBoss",
                            HasSubstr("Tutorial (T) is marked as a TIMER")));
    EXPECT_EQ(Services().StaticData->TryGetTutorialStaticData("A")->Checkpoint, 7);
    Manager().Trigger("time", true);
    Settle(1);
    EXPECT_FALSE(IsInputBlocked());
    Manager().Trigger("go", true);
    EXPECT_EQ(TakeStory(), "+T -T +A");
}

TEST_F(Scripts, ReadAnUnknownComparisonAsEqualAndLogIt) {
    using ComparisonTypeUtils::FromString;
    EXPECT_EQ((std::set{FromString("=="), FromString("!="), FromString("<"), FromString("<="),
                        FromString(">"), FromString(">=")})
                  .size(),
              6u);
    EXPECT_EQ(FromString("=>"), FromString("=="));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("=>")));
}

TEST_F(Scripts, TheBuilderLogsPartsThatAreSetTwiceAndAnAutoflagMeansOneTime) {
    Run("");
    std::vector<std::string> complaints;
    TutorialScriptBuilder builder(Services(), [&](const std::string& text) { complaints.push_back(text); });
    EXPECT_EQ(builder.BuildScript(), nullptr);
    builder.Start("A");
    for (int time = 0; time < 2; ++time) {
        builder.SetCheckpoint(1);
        builder.SetTimer(1, false);
        builder.SetAutoflag("flag");
    }
    EXPECT_THAT(complaints, ElementsAre(HasSubstr("checkpoint"), HasSubstr("timer"), HasSubstr("autoflag")));
    EXPECT_FALSE(builder.BuildScript()->AllConditionsAreTrue());

    // A tutorial without static data has no closing action, so nothing follows its reentry actions.
    builder.Start("Unknown");
    builder.Content().ReentryActions.push_back(std::make_unique<TutorialAction>());
    const auto script = builder.BuildScript();
    script->Activate(true);
    EXPECT_TRUE(script->IsComplete());
}

}  // namespace
}  // namespace Tallow
