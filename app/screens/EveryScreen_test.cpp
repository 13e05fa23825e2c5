#include <set>

#include "app/Player_testing.h"
#include "client/ui/root/NavigationWalk_testing.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

// Navigation states that this test does not open, because they need more than their data providers, such as a
// running battle. These states and their substates have tests of their own.
const std::set<std::string> kLeftOut = {
    // One per line, to avoid merge conflicts.
    // clang-format off
    "autoPlay",
    "boostOffer",
    "combat",
    "conflictConfirmation",
    "purchases",
    "store",
    // clang-format on
    "linkedAccounts",
    "publicProfile",
    "social",
};

bool IsLeftOut(StatelyState& state) {
    return kLeftOut.contains(state.Name()) || (state.StateMachine() && IsLeftOut(*state.StateMachine()));
}

// The only fault that NavigationWalk may report. The walk opens the popup eventRewards alone. In the game,
// the popup opens over the end screen of a battle, whose data provider handles the action.
constexpr const char* kAnsweredBelow =
    "eventPopups/eventRewards: nobody answers the action CompleteEventRewards";

using EveryScreen = PlayerTest;

TEST_F(EveryScreen, OpensTwiceWithAllItsData) {
    player.ReachHub();
    const NavigationWalk walk{
        .Rest = [&] { player.Rest(); },
        .OnShown =
            [&](StatelyState& state) {
                player.Wait(0.5);
                player.SavePicture("screen-" + state.Name());
            },
        .IsLeftOut = IsLeftOut,
    };
    for (const auto& space : Player::Get<TallowNavigationManager>().Navspaces())
        EXPECT_THAT(walk.Walk(*space), testing::Each(kAnsweredBelow));
}

TEST_F(EveryScreen, IsWholeOnTheWidestDisplays) {
    player.ReachHub();
    Engine::Screen::Resize(2560, 720);
    player.Wait(0.3);
    player.Tap("openPreview");
    player.WaitForScreen("preview");
    player.Wait(0.5);
    player.SavePicture("widest-preview");
    for (const char* end : {"levelNumber", "play"}) {
        const Engine::Rect rect = Engine::Canvas::ScreenRectOf(Engine::Hand::Find(end));
        EXPECT_GE(rect.y, 0) << end;
        EXPECT_LE(rect.y + rect.height, 720) << end;
    }
    player.PressBack();
    player.Tap("openSettings");
    player.Wait(0.5);
    player.SavePicture("widest-settings");
    const Engine::Color corner = Engine::Hand::TakePicture().At(10, 20);
    EXPECT_GT(corner.g, corner.r) << "no meadow";
}

}  // namespace
}  // namespace Tallow
