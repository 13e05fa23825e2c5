#include "sim/core/units/UnitCheater.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/ForcePrioritizeAbilityBehaviorComponent.pb.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.pb.h"
#include "simcore/messages/CheatForceUnitPrioritizeAbility.pb.h"

namespace TallowSimCoreLib::Game {

void UnitCheater::CheatDisableUnitMovement(GameContext& context,
                                           const CheatDisableUnitMovementMessage& message) {
    context.Output.Dispatch(message);
    if (GameEntity* unit = context.SimObjects.FindSimObject(message.UnitInstanceId()))
        unit->Set<DisabledMovementComponent>();
}

void UnitCheater::CheatForcePriortizeAbility(GameContext& context,
                                             const CheatForceUnitPrioritizeAbilityMessage& message) {
    context.Output.Dispatch(message);
    if (GameEntity* unit = context.SimObjects.FindSimObject(message.UnitInstanceId()))
        unit->Replace<ForcePrioritizeAbilityBehaviorComponent>().SetAbilityId(message.AbilityId());
}

}  // namespace TallowSimCoreLib::Game
