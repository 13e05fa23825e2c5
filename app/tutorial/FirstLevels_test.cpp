#include <fmt/format.h>

#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "engine/math/Random.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "sdk/attribution/AttributionSdk.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using Kind = enum Pupil::Step::Kind;

struct FirstLevels : PlayedTutorialTest {
    // Lets the pupil add a letter to `steps` for each step that it sees. Also saves a picture of each step if
    // the environment variable PICTURES is set.
    void WriteDownSteps(const char* shape) {
        pupil.OnStep = [this, shape](const Pupil::Step& step) {
            steps.back() += step.Kind == Kind::Read ? 'r' : step.Kind == Kind::Tap ? 'T' : 'D';
            const bool saysThatATapGoesOn = player.Sees("tapSign") || player.Sees("narrativeVeil");
            EXPECT_EQ(saysThatATapGoesOn, step.Kind == Kind::Read) << step.Text;
            for (const char* text : {"speech", "overlayText"})
                EXPECT_TRUE(!player.Sees(text) || Engine::CanvasGroup::AlphaOf(Engine::Hand::Find(text)) == 1)
                    << step.Text;
            if (std::getenv("PICTURES"))
                player.SavePicture(
                    fmt::format("lesson-{}-{}-{:02}", shape, steps.size(), steps.back().size()));
        };
    }

    void CollectTheWin() {
        player.WaitForScreen("win");
        player.Tap("collect");
        player.WaitForScreen("landing");
        EXPECT_EQ(Leftovers(), "");
    }

    // One text for each level, with one letter for each step: 'r' to read, 'T' to tap, 'D' to drag.
    std::vector<std::string> steps;
};

TEST_F(FirstLevels, CanBeWonByFollowingTheTutorialsWhichThenEnd) {
    WriteDownSteps("wide");
    player.ReachHub();
    for (int level = 1; level <= 5; ++level) {
        SCOPED_TRACE(level);
        steps.emplace_back();
        pupil.EnterLevel();
        EXPECT_EQ(Leftovers(), "");
        pupil.PlayLevel();
        CollectTheWin();
    }

    steps.emplace_back();
    player.Wait(11);
    EXPECT_FALSE(Scripts().IsActive());
    pupil.EnterLevel();
    pupil.PlayLevel(12);
    // The last text is for level 6, which has a narrative to read, but no tutorial.
    EXPECT_THAT(steps, ElementsAre("rTTrDrrrT", "rrDr", "rD", "rrr", "rrDr", "r"));
}

TEST_F(FirstLevels, HomeShowsItsButtonsOnlyAfterTheGreeting) {
    const auto widthOf = [](const char* button) {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(button)).width;
    };
    const auto isCovered = [] {
        return Engine::CanvasGroup::AlphaOf(Engine::Hand::Find("LoadingScreen")) == 1;
    };
    player.UseFullBoot();  // because the full boot shows more buttons at home
    player.ReachHub();     // answers the boot's questions
    player.Quit();
    player.Start();
    player.WaitUntil("home", [&] { return player.Sees("openPreview") && !isCovered(); });
    while (!player.Sees("tapSign")) {
        ASSERT_EQ(widthOf("openPreview") + widthOf("openStore"), 0);
        player.Frame();
    }
    pupil.FollowUntil("the arrow", [&] { return player.Sees("tutorialArrow"); });
    EXPECT_GT(widthOf("openPreview"), 100);
}

// When a tutorial ends, the game waits half a second for the server, which is too short to show a spinner.
TEST_F(FirstLevels, NoSignForWaitingFlashesAtTheEndOfATutorial) {
    player.ReachHub();
    int waits = 0;
    pupil.FollowUntil("the arrow", [&] {
        for (const Engine::SceneObject* spinner : Engine::Hand::FindAll("waitSpinner")) {
            ++waits;
            EXPECT_EQ(Engine::CanvasGroup::AlphaOf(*spinner), 0);
        }
        return player.Sees("tutorialArrow");
    });
    EXPECT_GT(waits, 0);
}

TEST_F(FirstLevels, TheTextAboutTheFirstSunDoesNotCoverTheSun) {
    player.SetLocale("ru_RU");
    for (int chance : {1, 2, 3}) {
        player.Start();
        Engine::Screen::Resize(1024, 768);
        player.ReachHub();
        pupil.EnterLevel();
        Engine::Random::Seed(chance);
        pupil.FollowUpTo("Четыре солнца");
        EXPECT_GT(Player::Get<ITutorialTargetingSystem>().GetScreenPosition("SUN").y,
                  Engine::Canvas::ScreenRectOf(Engine::Hand::Find("bubble")).Max().y);
        player.Quit();
    }
}

TEST_F(FirstLevels, TheTutorialsCanBeFollowedOnTheNarrowestScreenOnTheFullBootAndWithExtraTaps) {
    Engine::Screen::Resize(1024, 768);
    player.UseFullBoot();
    WriteDownSteps("narrow");
    pupil.OnStep = [this, write = pupil.OnStep](const Pupil::Step& step) {
        write(step);
        if (step.Kind == Kind::Drag) player.Hand().Tap(step.From);
    };
    player.ReachHub();
    for (int level = 1; level <= 5; ++level) {
        steps.emplace_back();
        pupil.EnterLevel();
        pupil.PlayLevel(level == 1 ? 12 : 1);
        LawnHand::Scene().WinGame();
        CollectTheWin();
    }
    EXPECT_THAT(steps, ElementsAre("rTTrDrrrT", "rrDr", "rD", "rrr", "rrDr"));
    EXPECT_THAT(AttributionSdkWrapper::Sdk().Lines(), testing::Contains("event tutorial_complete").Times(1));
}

}  // namespace
}  // namespace Tallow
