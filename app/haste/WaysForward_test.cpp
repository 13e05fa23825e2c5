#include <fmt/format.h>
#include "app/haste/HastyFinger_testing.h"
#include "app/hud/Hud_testing.h"

#include "app/Pupil.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/meta/progression/TrackController.h"
#include "engine/controls/Button.h"

namespace Tallow {
namespace {

// Whoever taps on and on, as children do, gets on, too: each way forward answers soon after it has come, whatever
// the finger did before and does meanwhile.
class WaysForward : public HudTest, public testing::WithParamInterface<double> {
  protected:
    static constexpr double kSoon = 2, kNever = 6;
    static constexpr int32_t kEarlyBud = 123;
    using Condition = std::function<bool()>;

    // As soon as the button has come to rest the finger goes there, to its middle or to where the next one will lie
    // under it, and taps on.
    void Take(const std::string& button, std::optional<Engine::Rect> next = {}) {
        const Condition hasAnswered = WaitFor(button);
        const double came = Engine::Time::Real();
        Engine::Rect place, before;
        do {
            before = HastyFinger::RectOf(button);
            finger.TapFor(0.1);
            place = HastyFinger::RectOf(button);
        } while (Engine::Distance(before.Center(), place.Center()) > 1);
        finger.MoveTo((next ? place.Intersection(*next) : place).Center());
        ExpectAnswer(button, came, hasAnswered);
    }
    // The button comes under the finger, which stays where it is.
    void TakeHere(const std::string& button) {
        const Condition hasAnswered = WaitFor(button);
        ExpectAnswer(button + ", which came under the finger", Engine::Time::Real(), hasAnswered);
    }
    Condition WaitFor(const std::string& button) {
        if (!finger.TapUntil([&] { return HastyFinger::IsInSight(button); }))
            throw std::runtime_error("There is no " + button + '\n' + player.Describe());
        const auto hasAnswered = std::make_shared<bool>(false);
        Engine::Hand::Find(button).Get<Engine::Button>()->Clicked.Listen([=] { *hasAnswered = true; });
        return [=] { return *hasAnswered; };
    }
    // Then it goes on in any case: a finger that has rested is heard.
    void ExpectAnswer(const std::string& way, double came, const Condition& hasAnswered) {
        finger.TapUntil(hasAnswered, kNever);
        EXPECT_LT(Engine::Time::Real() - came, kSoon)
            << fmt::format("{}, with a tap each {:.2f} s", way, finger.Pace());
        if (hasAnswered()) return;
        player.Wait(2);
        finger.TapUntil(hasAnswered);
    }

    // Takes each line that somebody says, and does what an arrow shows.
    void FollowUntil(const Condition& isOver) {
        while (!isOver()) {
            finger.MoveTo({640, 450});
            const std::string line = Line();
            if (!line.empty())
                ExpectAnswer('"' + line + '"', Engine::Time::Real(), [&] { return Line() != line; });
            else if (const auto step = player.Sees("tutorialArrow") ? pupil.Look() : std::nullopt)
                pupil.Do(*step);
            else
                finger.TapFor(Player::kFrameTime);
        }
    }
    static std::string Line() {
        if (!HastyFinger::IsInSight("tapSign") && !HastyFinger::IsInSight("narrativeVeil")) return "";
        return Engine::Hand::Read(HastyFinger::IsInSight("speech") ? "speech" : "overlayText");
    }

    HastyFinger finger{player, GetParam()};
    Pupil pupil{player};
};

TEST_P(WaysForward, AnswerAFingerThatTapsOnAndOn) {
    player.ReachHub();
    FollowUntil([] { return HastyFinger::IsInSight("openPreview"); });
    Take("openPreview");
    Take("play");
    FollowUntil([] { return IsInBattle() && Scene().IsRunning() && PlantOn({2, 1}) == kShooter; });
    Scene().WinGame();
    Take("collect");

    Player::Get<TrackController>().SwitchLevel(6);  // the lessons are over
    SetBoosts(kEarlyBud, 0);
    Take("boost");
    const Engine::Rect play = HastyFinger::RectOf("play");
    Take("closeBoost", HastyFinger::RectOf("closePreview"));
    TakeHere("closePreview");
    player.WaitForScreen("home");

    EnterPractice();
    TapPacket(0);
    player.Tap("pause");
    Take("resume");
    const size_t units = Context().Puppets->GetAllUnits().size();
    ExpectAnswer("the lawn under \"Resume\"", Engine::Time::Real(),
                 [&] { return Context().Puppets->GetAllUnits().size() > units; });
    SpawnZombie(kWalker, {2, 0});
    Take("goOn");
    ReturnToHub();

    Take("openPreview", play);
    TakeHere("play");
}
INSTANTIATE_TEST_SUITE_P(, WaysForward, testing::Values(0.15, 0.3, 0.45));

}  // namespace
}  // namespace Tallow
