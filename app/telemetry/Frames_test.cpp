/*
 * Calls the frame notifier by hand to check work that depends on frames: that an idle frame
 * allocates no memory, and when the log store is saved to disk.
 */
#include "app/telemetry/Analytics_testing.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/persistence/files/Persister.h"
#include "client/persistence/records/LogStoreCache.h"

// Allocations_testing.h replaces the allocator, but the address sanitizer needs its own.
#ifndef __SANITIZE_ADDRESS__

#include "engine/core/Allocations_testing.h"

namespace Tallow {

TEST_F(AnalyticsTest, WhileNoMonitorRunsAFrameAllocatesNothing) {
    player.ReachHub();
    player.Wait(2);
    IFrameEventNotifierSystem& frames = Player::Get<IFrameEventNotifierSystem>();
    // Reads the counter and resets it in one step. A count above 0 shows that allocations are
    // really being counted, without which the 0 below would prove nothing.
    ASSERT_GT(std::exchange(Engine::allocations, 0), 0);
    for (int frame = 0; frame < 30; ++frame) {
        frames.OnUpdated();
        Larkhill::Metrics::Update();
    }
    EXPECT_EQ(Engine::allocations, 0);
}

}  // namespace Tallow

#endif

namespace Tallow {

TEST_F(AnalyticsTest, TheLogStoreIsWrittenAfterAQuietPeriodOrWhenTheFocusIsLost) {
    player.ReachHub();
    IFrameEventNotifierSystem& frames = Player::Get<IFrameEventNotifierSystem>();
    LogStoreCache& cache = Player::Get<LogStoreCache>();
    const std::string path = Player::Get<GenericProtobufPersister<LogStore>>().FullPath();
    // Runs the given number of frames and tells whether the file exists; 0 frames just looks.
    const auto isWrittenAfter = [&](int count) {
        for (int frame = 0; frame < count; ++frame)
            frames.OnUpdated();
        return PlayerFiles::Exists(path);
    };
    cache.Clear();
    cache.Add({});
    EXPECT_FALSE(isWrittenAfter(300));
    // Adding again restarts the wait. Counted from the first Add, 800 frames would have passed by
    // the next check, but the file appears 501 frames after the second.
    cache.Add({});
    EXPECT_FALSE(isWrittenAfter(500));
    EXPECT_TRUE(isWrittenAfter(1));

    // Clearing also removes the file written above. Losing the focus with nothing added does not
    // create it again, and neither does regaining the focus after an Add.
    cache.Clear();
    frames.OnApplicationFocused(false);
    EXPECT_FALSE(isWrittenAfter(0));
    cache.Add({});
    frames.OnApplicationFocused(true);
    EXPECT_FALSE(isWrittenAfter(0));
    frames.OnApplicationFocused(false);
    EXPECT_TRUE(isWrittenAfter(0));
}

}  // namespace Tallow
