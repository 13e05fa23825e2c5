#include "client/meta/liveops/interstitials/InterstitialPlacement.h"

#include "client/ui/root/UI_testing.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {
namespace {

using enum InterstitialMomentId;

// Adds its letter to the story when it begins, and "~" for each navigation that begins while it runs.
struct LetterMoment final : InterstitialMoment {
    LetterMoment(InterstitialMomentId id, char letter, std::string& story)
        : InterstitialMoment(id), Letter(letter), Story(story) {}

    bool ShouldTrigger(InterstitialPlacementId) override { return IsWilling; }
    void Execute(InterstitialPlacementId) override { Story += Letter; }
    void OnInitiatedStateTransition(std::string_view) override { Story += '~'; }
    using InterstitialMoment::OnComplete;

    char Letter;
    std::string& Story;
    bool IsWilling = true;
};

struct Placement : UITest {
    Placement() { Start(); }

    LetterMoment& Register(InterstitialMomentId id, char letter) {
        auto moment = Larkhill::New<LetterMoment>(id, letter, story);
        LetterMoment& added = *moment;
        placement.RegisterMoment(std::move(moment));
        return added;
    }

    std::string story;
    InterstitialPlacement placement{InterstitialPlacementId::GameLandingEntry,
                                    {ClaimMissedRewards, EventEndPopup, EventStartPopup}};
};

TEST_F(Placement, RunsTheMomentsThatShouldTriggerOneAtATimeInItsOrder) {
    LetterMoment& start = Register(EventStartPopup, 's');
    LetterMoment& end = Register(EventEndPopup, 'e');
    Register(ClaimMissedRewards, 'c').IsWilling = false;
    Register(PlantChatter, 'p');
    LetterMoment& wait = Register(WaitForTutorials, 'w');

    placement.Trigger();
    wait.OnComplete(false);
    wait.OnComplete(false);
    EXPECT_EQ(story, "we");
    end.OnComplete(false);
    start.OnComplete(false);
    EXPECT_EQ(story, "wes");
}

TEST_F(Placement, DropsTheRestOfARunThatIsCancelled) {
    LetterMoment& end = Register(EventEndPopup, 'e');
    Register(EventStartPopup, 's');
    placement.Trigger();
    end.OnComplete(true);
    EXPECT_EQ(story, "e");
}

TEST_F(Placement, NotifiesARepeatedMomentOnceOfEachNavigationUntilTheMomentEnds) {
    LetterMoment& end = Register(EventEndPopup, 'e');
    INavigationService& navigation = Navigation();
    placement.Trigger();
    placement.Trigger();
    navigation.NavTransitionBegin("anywhere");
    end.OnComplete(false);
    navigation.NavTransitionBegin("anywhere");
    EXPECT_EQ(story, "ee~");
}

}  // namespace
}  // namespace Tallow
