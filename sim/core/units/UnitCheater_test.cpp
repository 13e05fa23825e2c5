#include "sim/core/units/UnitCheater.h"

#include <gtest/gtest.h>

#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/InputMessageProcessor.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/ForcePrioritizeAbilityBehaviorComponent.pb.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.pb.h"
#include "simcore/messages/CheatForceUnitPrioritizeAbility.pb.h"

namespace TallowSimCoreLib::Game {

TEST(UnitCheater, ChangesTheUnitThatTheInputNames) {
    GameContext context;
    GameEntity& unit = context.SimObjects.CreateSimObject();
    const int32_t id = unit.CreationIndex();
    const EventRecorder<CheatForceUnitPrioritizeAbilityMessage> echoes(context.Output);

    CheatDisableUnitMovementMessage disable;
    disable.SetUnitInstanceId(id);
    InputMessageProcessor::Process(context, disable);
    EXPECT_TRUE(unit.Has<DisabledMovementComponent>());

    CheatForceUnitPrioritizeAbilityMessage force;
    force.SetUnitInstanceId(id);
    for (int32_t ability : {7, 8}) {
        force.SetAbilityId(ability);
        InputMessageProcessor::Process(context, force);
        EXPECT_EQ(unit.Get<ForcePrioritizeAbilityBehaviorComponent>().AbilityId(), ability);
    }
    force.SetUnitInstanceId(id + 1);
    InputMessageProcessor::Process(context, force);
    EXPECT_EQ(echoes.Events.size(), 3u) << "an input for an unknown unit is accepted, too";
}

}  // namespace TallowSimCoreLib::Game
