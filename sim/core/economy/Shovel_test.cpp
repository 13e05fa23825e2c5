/*
 * Walks one shovel through its cooldown: first an input without a shovel, then a normal countdown,
 * then a disabled one. The system is started and updated by hand, so each update is exactly one
 * tick.
 */
#include "sim/core/economy/Shovel.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "simcore/components/ShovelComponent.proto.h"
#include "simcore/messages/ChangeShovelCooldownStateMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

TEST(Shovel, HasACooldownUnlessItIsDisabled) {
    GameContext context;
    InputSender input(context);
    // No shovel component exists yet, so the answer names just the input and no cooldown event.
    EXPECT_EQ(input.Send<ChangeShovelCooldownStateMessage>(true), "ChangeShovelCooldownState")
        << "without a shovel";

    GameInitMessage init;
    ShovelData& data = *init.MutableGameState()->MutableShovel();
    data.MutableConfig()->SetCooldownInMs(1000);
    data.MutableCooldown()->SetTicksRemaining(2);
    ShovelSystem system(context);
    system.Start(init);

    // The recorder is created after Start, so it does not count the event that Start raises.
    const EventRecorder<ShovelCooldownUpdatedEventArgs> updates(context.Output);
    system.Update();
    ASSERT_EQ(updates.Events.size(), 1u);
    EXPECT_EQ(updates.Events[0].TicksRemaining, 1);
    // The total comes from the configured 1000 ms, which are 30 ticks, and not from the 2 ticks
    // that were left.
    EXPECT_EQ(updates.Events[0].TicksTotal, 30);

    EXPECT_EQ(input.Send<ChangeShovelCooldownStateMessage>(true),
              "ChangeShovelCooldownState ShovelCooldownUpdated");
    EXPECT_EQ(context.Unique<ShovelComponent>().CooldownTicksRemaining(), 0);
    // Disabling has set the ticks to 0, so new ones are put in by hand to show that the update
    // leaves them alone.
    context.Unique<ShovelComponent>().SetCooldownTicksRemaining(5);
    system.Update();
    EXPECT_EQ(context.Unique<ShovelComponent>().CooldownTicksRemaining(), 5);
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
