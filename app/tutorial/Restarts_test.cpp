#include <set>

#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"

namespace Tallow {
namespace {

// Plays the first five levels, and restarts the game in each step that is new to the player.
struct Restarts : PlayedTutorialTest {
    static constexpr size_t kSteps = 22;

    struct NewStep {
        Pupil::Step Step;
        std::string Name;
    };

    static bool HasLearntToPlant() {
        return Player::Get<TutorialStateDataSource>().IsTutorialComplete("Planting");
    }

    // Returns the step's text. If the step is only an arrow, which has no text, names the arrow by its
    // screen.
    std::string NameOf(const Pupil::Step& step) const {
        if (!step.Text.empty()) return step.Text;
        return player.IsOn("preview") ? "the arrow in the preview" : "the arrow at home";
    }

    // Plays the level up to the first step that is new, and returns this step, or nullopt if none is new.
    std::optional<NewStep> PlayUpToANewStep(int level) {
        pupil.OnStep = [this](const Pupil::Step& step) {
            const std::string name = NameOf(step);
            if (notSeenAgain.erase(name) && std::getenv("PICTURES"))
                player.SavePicture("lesson-again-" + std::to_string(seen.size()));
            if (!seen.insert(name).second) return;
            if (!player.Sees("narrativeVeil")) notSeenAgain.insert(name);  // a level's story comes only once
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
                // Until the player has learnt to plant, the home screen still shows its own tutorial.
                if (level == 1 && !HasLearntToPlant()) continue;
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

// Right after a step, a talking head may be loading or closing, a screen may be changing, or a completion may
// be on its way to the server.
TEST_F(Restarts, ASoftRebootRightAfterAnyStepLeavesNothingBehind) {
    InEachStep([this](const Pupil::Step& step) {
        pupil.Do(step);
        player.SoftReboot();
    });
    EXPECT_EQ(seen.size(), kSteps - 1);  // the reboot after the tap on Play skips the first story
}

}  // namespace
}  // namespace Tallow
