#include <malloc.h>

#include <algorithm>
#include <thread>

#include "app/boot/Boot_testing.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/persistence/records/LogStoreCache.h"
#include "engine/core/Scene.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace Tallow {
namespace {

struct SoftReboot : BootTest {
    static size_t CountComponents() {
        return Engine::Scene::GetAll<Engine::Component>(Engine::Include::Inactive).size();
    }

    static int64_t AllocatedBytes() {
#ifdef __SANITIZE_ADDRESS__
        return __sanitizer_get_current_allocated_bytes();
#else
        return mallinfo2().uordblks + mallinfo2().hblkhd;
#endif
    }

    void RebootToHub() {
        player.SoftReboot();
        player.WaitForScreen("home");
        player.Wait(1);
    }
};

TEST_F(SoftReboot, AtAnyFrameOfTheBootLeavesNothingBehind) {
    player.ReachHub();
    const std::string id = PlayerId();
    // Reboot once before counting, because each boot keeps the services of the boot before it in memory.
    RebootToHub();
    const size_t components = CountComponents();
    const int64_t bytes = AllocatedBytes();

    for (int frames = 0; frames < 30; ++frames) {
        player.SoftReboot();
        player.Wait(frames * Player::kFrameTime);
    }
    RebootToHub();
    RebootToHub();
    EXPECT_EQ(PlayerId(), id);
    EXPECT_EQ(CountComponents(), components);
    // Allow some growth, because the test's own log and record of requests grow.
    EXPECT_LT(AllocatedBytes() - bytes, 1'000'000);
}

TEST_F(SoftReboot, AtTheBeginningOfABootKeepsTheLinesForTheRemoteLog) {
    player.ExpectError("a line");
    player.UseFullBoot();
    player.SetThrottle("RemoteLogLogger", true);
    player.ReachHub();
    TallowLog::Error(LogCategory::System, "a line");
    player.Frame();
    player.Quit();
    player.Start();
    player.WaitUntil("the services", [] { return Larkhill::Injector::Instance(); });
    player.SoftReboot();
    EXPECT_EQ(std::ranges::count(Player::Get<LogStoreCache>().LogEntries(), "a line", &::LogEntry::Message),
              1);
}

TEST_F(SoftReboot, ShowsTheLoadingScreenWithoutABlackFrameBeforeIt) {
    player.ReachHub();
    EXPECT_FALSE(Engine::Scene::FindTagged("LoadingScreen"));
    Player::Get<ILifecycleController>().SoftReboot(SoftRebootReason::Debugging);
    EXPECT_TRUE(Larkhill::Injector::Instance()) << "the reset must wait until the caller has finished";
    player.Frame();
    EXPECT_TRUE(Engine::Scene::FindTagged("LoadingScreen"));
}

TEST_F(SoftReboot, IgnoresAnswersToRequestsOfThePreviousBoot) {
    player.Start();
    player.Server().Script("session/v1/init", {.delivery = GameServer::Delivery::HeldBack});
    player.WaitUntil("the session's call",
                     [&] { return player.Server().Requests("session/v1/init").size() == 1; });
    player.SoftReboot();
    player.Server().ReleaseHeld();
    player.ReachHub();
    EXPECT_EQ(player.Server().Requests("session/v1/init").size(), 2u);
}

TEST_F(SoftReboot, ManyRequestsFromAnyThreadCauseOneReboot) {
    player.ReachHub();
    auto& lifecycle = player.Get<ILifecycleController>();
    std::thread([&] { lifecycle.SoftReboot(SoftRebootReason::LanguageChanged, "Russian"); }).join();
    player.SoftReboot();
    player.WaitForScreen("home");
    EXPECT_EQ(player.CountInLog("Soft reboot reason"), 1);
    EXPECT_EQ(player.CountInLog("Soft reboot reason: LanguageChanged (context: Russian)"), 1);
}

}  // namespace
}  // namespace Tallow
