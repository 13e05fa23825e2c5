/*
 * Reports the end of a pickup and then destroys it, in this order because the event needs the
 * entity's id.
 */
#include "sim/core/economy/Pickups.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"

namespace TallowSimCoreLib::Game {

void Pickups::Destroy(GameContext& context, GameEntity& pickup) {
    context.Output.Dispatch(SimObjectDiedEventArgs{.InstanceId = pickup.Id()});
    context.SimObjects.DestroySimObject(pickup);
}

}  // namespace TallowSimCoreLib::Game
