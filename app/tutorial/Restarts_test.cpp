#include <set>

#include "app/tutorial/Lessons_testing.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"

namespace Tallow {
namespace {

// The first five levels, with a new start in each step that the player has not seen before.
struct Restarts : LessonsTest {
    static constexpr size_t kSteps = 28;

    struct NewStep {
        Pupil::Step Step;
        std::string Name;
    };

    static bool HasMetTheSleepwalkers() {
        return Player::Get<TutorialStateDataSource>().IsTutorialComplete("Sleepwalkers");
    }

    // Arrows say nothing: those are known by their screen.
    std::string NameOf(const Pupil::Step& step) const {
        if (!step.Text.empty()) return step.Text;
        return player.IsOn("preview") ? "the arrow in the preview" : "the arrow at home";
    }

    // Plays the level from the hub on, and stops before a new step or after the last.
    std::optional<NewStep> PlayUpToANewStep(int level) {
        pupil.OnStep = [this](const Pupil::Step& step) {
            const std::string name = NameOf(step);
            if (notSeenAgain.erase(name) && std::getenv("PICTURES"))
                player.SavePicture("lesson-again-" + std::to_string(seen.size()));
            if (!seen.insert(name).second) return;
            notSeenAgain.insert(name);
            throw NewStep{step, name};
        };
        try {
            pupil.EnterLevel();
            pupil.PlayLevel(level == 1 ? 12 : 1);
        } catch (const NewStep& step) {
            return step;
        }
        return std::nullopt;
    }

    void InEachStep(const std::function<void(const Pupil::Step&)>& restart) {
        player.ReachHub();
        for (int level = 1; level <= 5; ++level) {
            while (const std::optional<NewStep> step = PlayUpToANewStep(level)) {
                SCOPED_TRACE(step->Name);
                restart(step->Step);
                player.ReachHub();
                if (level == 1 && !HasMetTheSleepwalkers()) continue;  // till then, home has a lesson
                EXPECT_EQ(Leftovers(), "");
            }
            EXPECT_EQ(Leftovers(), "");
            LawnHand::Scene().WinGame();
            player.Tap("collect");
            player.WaitForScreen("landing");
        }
    }

    std::set<std::string> seen, notSeenAgain;
};

TEST_F(Restarts, ASoftRebootInAnyStepLeavesNothingBehindAndTheStepComesAgain) {
    InEachStep([this](const Pupil::Step&) { player.SoftReboot(); });
    EXPECT_EQ(seen.size(), kSteps);
    EXPECT_THAT(notSeenAgain, testing::IsEmpty());
}

TEST_F(Restarts, AKillInAnyStepLeavesNothingBehindAndTheStepComesAgain) {
    InEachStep([this](const Pupil::Step&) { player.Kill(); });
    EXPECT_EQ(seen.size(), kSteps);
    EXPECT_THAT(notSeenAgain, testing::IsEmpty());
}

// Heads are leaving or loading then, the screen changes, or a completion is on its way.
TEST_F(Restarts, ASoftRebootRightAfterAnyStepLeavesNothingBehind) {
    InEachStep([this](const Pupil::Step& step) {
        pupil.Do(step);
        player.SoftReboot();
    });
    EXPECT_EQ(seen.size(), kSteps);
}

}  // namespace
}  // namespace Tallow
