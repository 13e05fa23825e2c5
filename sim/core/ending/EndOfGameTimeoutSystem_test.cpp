#include "sim/core/ending/EndOfGameTimeoutSystem.h"

#include <gtest/gtest.h>

#include "sim/core/values/EndOfGameDataTracker.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

// Returns the ticks, counted from 1, in which the battle is decided and IsTimeoutComplete is true. Each
// character of `decided` stands for a tick: + if the battle is decided, otherwise -.
std::string TicksInWhichTheTimeIsUp(int32_t timeoutInTicks, std::string_view decided) {
    GameContext context;
    context.Parameters.EndOfGameTimeoutInTicks = timeoutInTicks;
    EndOfGameTimeoutSystem system(context);
    system.Start({});

    std::string ticks;
    for (size_t tick = 0; tick < decided.size(); ++tick) {
        context.EndOfGameDataTracker.HasDisabledUnitBehaviors = decided[tick] == '+';
        if (decided[tick] == '+' && context.EndOfGameDataTracker.IsTimeoutComplete())
            ticks += std::to_string(tick + 1);
        system.Update();
    }
    return ticks;
}

TEST(EndOfGameTimeoutSystem, LimitsHowLongADecidedBattleGoesOn) {
    EXPECT_EQ(TicksInWhichTheTimeIsUp(3, "-++++-+++"), "459");
    EXPECT_EQ(TicksInWhichTheTimeIsUp(1, "-+"), "2");
    EXPECT_EQ(TicksInWhichTheTimeIsUp(0, "-+++++++"), "") << "no timeout";
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
