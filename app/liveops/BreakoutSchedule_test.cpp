#include "client/meta/liveops/schedule/BreakoutScheduleDataSource.h"

#include "app/Player_testing.h"
#include "client/foundation/time/TimeProviders.h"
#include "shared/meta/Scheduling/actions/BreakoutScheduledAction.proto.h"

namespace Tallow {
namespace {

using BreakoutSchedule = PlayerTest;

TEST_F(BreakoutSchedule, KnowsTheNextChangeAndTheFirstExpiry) {
    player.UseFullBoot();
    player.ReachHub();
    auto& schedule = Player::Get<BreakoutScheduleDataSource>();
    const int64_t now = TimeConversion::FromDateTimeToTimestamp(Player::Get<MutableTimeProvider>().Now());
    const auto inHours = [now](int hours) {
        return TimeConversion::FromTimestampToDateTime(now + hours * 3600);
    };
    BreakoutScheduledAction spawn, expiry;
    spawn.MutableBreakoutSpawns()->SetBreakoutId(7);
    expiry.MutableBreakoutExpires()->SetBreakoutId(7);

    schedule.AddBreakoutEvent(now - 3600, spawn);
    schedule.AddBreakoutEvent(now + 60, {});
    EXPECT_EQ(schedule.NextBreakoutRolloverTime(), TimeConversion::SafeInvalidTime);
    schedule.AddBreakoutEvent((now + 7200) * 1000, expiry);
    schedule.AddBreakoutEvent(now + 3600, expiry);
    EXPECT_EQ(schedule.NextBreakoutRolloverTime(), inHours(1));
    EXPECT_EQ(schedule.TryFindExpiryTimeForBreakout(7), inHours(2));
    EXPECT_FALSE(schedule.TryFindExpiryTimeForBreakout(8));
    schedule.NotifyUpdate();  // logs an error if the boot has not initialized the source

    schedule.Clear();
    EXPECT_FALSE(schedule.TryFindExpiryTimeForBreakout(7));
}

}  // namespace
}  // namespace Tallow
