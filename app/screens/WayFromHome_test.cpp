#include "app/Player_testing.h"
#include "engine/content/Operation.h"
#include "engine/pointer/Hand.h"

namespace Tallow {
namespace {

struct WayFromHome : PlayerTest {
    ~WayFromHome() override { Engine::Content::Operation::SetFrameBudget(INFINITY); }

    // For how many frames neither the button nor the next screen's cross is there.
    int CountBareFrames(const char* button, const char* cross) {
        player.Rest();
        Engine::Content::Operation::SetFrameBudget(0);  // as on a busy machine
        player.Hand().Tap(button);
        int bare = 0;
        player.WaitUntil(cross, [&] {
            const bool hasCome = player.Sees(cross);
            bare += !hasCome && !player.Sees(button);
            return hasCome;
        });
        Engine::Content::Operation::SetFrameBudget(INFINITY);
        player.Navigate("enter_home");
        return bare;
    }
};

// One frame passes before a panel that is there can be shown.
TEST_F(WayFromHome, HomeStaysUntilTheNextScreenIsLoaded) {
    for (const bool isOlder : {false, true}) {
        player.UseOlderBoot(isOlder);
        player.ReachHub();
        EXPECT_LE(CountBareFrames("openSettings", "close"), 1);
        EXPECT_LE(CountBareFrames("openPreview", "closePreview"), 1);
        EXPECT_LE(isOlder ? CountBareFrames("openStore", "closeStore") : 0, 1);
        player.Quit();
    }
}

TEST_F(WayFromHome, ASecondVisitTakesNoMoreMemory) {
    player.UseOlderBoot();
    player.ReachHub();
    std::vector<size_t> held;
    for (int round = 0; round < 4; ++round) {
        for (const char* button : {"openSettings", "openPreview", "openCollection", "openStore"}) {
            player.Tap(button);
            player.Wait(1);
            player.Navigate("enter_home");
        }
        held.push_back(Engine::Content::Operation::CountUnreleased());
    }
    EXPECT_EQ(held[3], held[1]);
}

}  // namespace
}  // namespace Tallow
