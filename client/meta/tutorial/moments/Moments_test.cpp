#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/tutorial/moments/TutorialMoments.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/Tutorial_testing.h"
#include "client/ui/stately/StatelyState.h"

namespace Tallow {
namespace {

struct Moments : TutorialTest {
    Moments() {
        Teach(R"({Alias: 'Store', Triggers: ['StoreEntry']}, {Alias: 'Team', Triggers: ['TeamManagerEntry']},
                 {Alias: 'Level', Triggers: ['PostLevelUp']},
                 {Alias: 'Room', Triggers: ['room'], Actions: [{WaitForEvent: {EventId: 'StatelyStateLeave_door'}}]})",
              [](Larkhill::TestModule& module) { module.BindConcreteType<PlayerProgressionDataManager>(); });
    }

    template <class Moment, class... Arguments>
    void Execute(Arguments... arguments) {
        moment = Larkhill::New<Moment>(arguments...);
        if (moment->ShouldTrigger({}))
            moment->ExecuteFromQueue({}, [this](bool cancels) { Tell(cancels ? "cancel" : "next"); });
    }

    Larkhill::Owned<InterstitialMoment> moment;
};

TEST_F(Moments, HoldTheirQueueUntilTheirTutorialsAreOver) {
    Execute<WaitForActiveTutorialsMoment>();
    Execute<SocialEntryFtueMoment>();
    Execute<BaseTriggerFtueMoment>(InterstitialMomentId::StoreEntryFtue, " ", true);
    EXPECT_EQ(TakeStory(), "next next next");

    Execute<StoreEntryFtueMoment>();
    hand.Wait(1);
    EXPECT_EQ(TakeStory(), "+Store -Store next end status");

    Execute<TeamManagerEntryFtueMoment>();
    Execute<WaitForActiveTutorialsMoment>();
    hand.Wait(1);
    EXPECT_EQ(TakeStory(), "+Team next -Team end next status");

    Execute<StoreEntryFtueMoment>();
    Navigation().NavTransitionBegin("elsewhere");
    hand.Wait(1);
    EXPECT_EQ(TakeStory(), "+Store cancel -Store end status");
}

TEST_F(Moments, ALevelUpStartsItsTutorialOnceAndCachedCompletionsAreSent) {
    Get<PlayerProgressionDataManager>().QueuePostLevelUpMoment();
    Services().Controller->SetCacheAllRequestsEnabled(true);
    for (int time = 0; time < 2; ++time) {
        Execute<PostPlayerLevelUpFtueMoment>();
        Settle();
    }
    EXPECT_EQ(TakeStory(), "+Level -Level next end status");
    Execute<SendCachedTutorialCompleteMoment>();
    hand.Wait(1);
    EXPECT_EQ(TakeStory(), "next");
    EXPECT_TRUE(Services().State->IsTutorialComplete("Level"));
}

TEST_F(Moments, AComponentFiresEachTimeThatItIsEnabled) {
    AddToScene(
        R"({"name": "bell", "components": [{"type": "TutorialTriggerOnEnable", "_triggerId": "StoreEntry"}]})");
    Engine::SceneObject& bell = hand.Find("bell");
    for (int time = 0; time < 2; ++time) {
        hand.Wait(2);
        EXPECT_EQ(TakeStory(), "+Store -Store end status");
        bell.SetActive(false);
        bell.SetActive(true);
    }
}

TEST_F(Moments, NavigationStatesFireTriggersWhenTheyAreEnteredAndLeft) {
    Engine::Assets::AddJson("test.tutorial.Navigation", R"({"components": [{"type": "NavigationRoot"},
        {"type": "TallowNavigationBehaviour", "_navSpaces": [["Screens", 0, "@screens"]]}], "children": [
          {"id": "screens", "base": "nav.Space", "default": "@hall", "transitions": [["@room", "in"], ["@hall", "out"]], "children": [
            {"id": "hall", "base": "nav.Screen", "components": [{"type": "TutorialTriggerOnStatelyStateEnter", "_triggerId": "StoreEntry", "enabled": false}]},
            {"id": "room", "base": "nav.Screen", "components": [{"type": "TutorialTriggerOnStatelyStateEnter", "_triggerId": "room"},
                                                              {"type": "TutorialTriggerOnStatelyStateExit", "_triggerId": "door"}]}]}]})");
    StartNavigation("test.tutorial.Navigation");
    Navigate("in");
    hand.Wait(1);
    EXPECT_EQ(TakeStory(), "+Room");
    Navigate("out");
    hand.Wait(1);
    EXPECT_EQ(TakeStory(), "-Room end status");
}

}  // namespace
}  // namespace Tallow
