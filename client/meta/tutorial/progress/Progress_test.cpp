#include "client/meta/tutorial/progress/ITutorialController.h"
#include "client/meta/tutorial/progress/TutorialApi.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/Tutorial_testing.h"
#include "client/persistence/records/DeviceTagsCache.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"

namespace Tallow {
namespace {

struct Progress : TutorialTest {
    struct Listener final : Larkhill::Object, ITutorialCallbacks {
        explicit Listener(std::string& heard) : Heard(heard) {}
        void TutorialsComplete() override { Heard += "complete "; }
        void TutorialsNotTriggered() override { Heard += "none "; }
        void TutorialsTriggered() override { Heard += "triggered "; }
        std::string& Heard;
    };

    Progress() { Reboot(); }
    void Reboot() { Teach("{Alias: 'A', Triggers: ['go']}, {Alias: 'B'}"); }
    static ITutorialController& Controller() { return *Services().Controller; }
    static int Count(std::string_view alias) { return Services().State->GetTutorialCompletionCount(alias); }
};

TEST_F(Progress, CompletionsOutlastARestartButNotAWonBattle) {
    Controller().CompleteTutorial("A", {});
    Controller().CompleteTutorial("A", {});
    Reboot();
    EXPECT_EQ(Count("A"), 2);
    EXPECT_EQ(Count("B"), 0);
    Get<TutorialApi>().FakeServerCompleteCurrentCheckpoint();
    Reboot();
    EXPECT_EQ(Count("A"), 0);

    EXPECT_EQ(Count("C"), 0);
    EXPECT_FALSE(Services().State->IsFlagSet("C"));
    EXPECT_THAT(TakeErrors(), testing::ElementsAre("No tutorial exists for alias C",
                                                   "No tutorial flag exists for alias C"));
}

TEST_F(Progress, IsReplacedByTheServerOrTheDeviceWhicheverWritesLast) {
    Controller().CompleteTutorial("A", {});
    ::GameState state;
    Get<GameApiResponseParser>().ParseGameState(state);
    EXPECT_EQ(Count("A"), 1);

    state.MutableTutorialGameState()->MutableFlagsSet()->Add(7);
    for (int count : {3, 4}) {
        auto& completions = *state.MutableTutorialGameState()->MutableCompletions()->Add();
        completions.SetTutorialId(2);
        completions.SetCompletionCount(count);
    }
    Get<GameApiResponseParser>().ParseGameState(state);
    EXPECT_TRUE(Count("A") == 0 && Count("B") == 3 && Services().State->IsFlagSet("Flag"));
    Controller().CompleteTutorial("A", {});
    EXPECT_TRUE(Count("A") == 2 && Count("B") == 0 && !Services().State->IsFlagSet("Flag"));
}

TEST_F(Progress, AListenerIsCalledOnceAtTheEndOfTheChainUnlessDestroyedBefore) {
    std::string heard, heardByGone;
    Listener listener(heard);
    Controller().TriggerFtue("nothing", true, &listener);
    Controller().TriggerFtue("go", true, &listener);
    Controller().TriggerFtue("go", false, std::make_unique<Listener>(heardByGone).get());
    hand.Wait(1);
    Controller().TriggerFtue("go", true);
    hand.Wait(1);
    EXPECT_EQ(heard, "none triggered complete ");
    EXPECT_EQ(heardByGone, "triggered ");
}

TEST_F(Progress, CachedCompletionsAreRecordedOneAfterTheOtherWhenTheyAreSent) {
    Controller().SetCacheAllRequestsEnabled(true);
    for (const char* alias : {"A", "B"})
        Controller().CompleteTutorial(alias, [this] { Tell("cached"); });
    EXPECT_EQ(TakeStory(), "cached cached");
    EXPECT_EQ(Count("A"), 0);

    Controller().SendCachedRequests([this] { Tell("sent"); });
    EXPECT_TRUE(Get<DeviceTagsCache>().GetCachedCompletedTutorials().empty());
    EXPECT_TRUE(Count("A") == 1 && Count("B") == 0);
    hand.Wait(0.9f);
    EXPECT_TRUE(Count("B") == 1 && TakeStory().empty());
    hand.Wait(0.3f);
    EXPECT_EQ(TakeStory(), "sent");
}

}  // namespace
}  // namespace Tallow
