/*
 * Plays a purchase, the end of the tutorial and a unit upgrade, and checks what reaches the
 * attribution SDK and the analytics events.
 */
#include "app/store/Store_testing.h"
#include "app/telemetry/Analytics_testing.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/tutorial/scripts/TutorialEventArgs.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/ui/stately/INavigationService.h"
#include "sdk/attribution/AttributionSdk.h"

namespace Tallow {
namespace {

using Milestones = StoreTest;

TEST_F(Milestones, TheFullBootReportsPaymentsTheTutorialsEndAndUpgrades) {
    OpenStore();
    TapBuy("gems_550");
    AcceptThanks();
    // Both tutorial ids are broadcast, but tutorial_complete may be reported once; the Times(1)
    // below would fail if both counted.
    for (const char* id : {"endofftue", "EndOfFTUE2"})
        Player::Get<GameEventManager>().Broadcast(GameEvents::Application::TutorialCompleted,
                                                  {.TutorialId = id});
    const std::vector<std::string> calls = AttributionSdkWrapper::Sdk().Lines();
    // The long amount is 4.99 stored as a float and then printed with the precision of a double.
    EXPECT_THAT(
        calls,
        testing::Contains(testing::StartsWith("revenue __iap__ 4.989999771118164 USD for 1 x ")).Times(1));
    EXPECT_THAT(calls, testing::Contains("event tutorial_complete").Times(1));
    EXPECT_THAT(calls, testing::Contains(testing::StartsWith("age ")));

    player.PressBack();
    player.Tap("openCollection");
    ShowUnitDetailsConfig{2, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                        Player::Get<INavigationService>());
    player.Tap("levelUp");
    // The upgrade is not reported at once, so the test waits before it reads index 0. Events() is
    // static and can be used without the AnalyticsTest fixture.
    player.WaitUntil("the event", [] { return !AnalyticsTest::Events("level_up").empty(); });
    EXPECT_EQ(AnalyticsTest::Events("level_up")[0].ToString(),
              R"({"character":"2","level":2,"type":"standard"})");
}

}  // namespace
}  // namespace Tallow
