/*
 * Turns a tap on a piece of sun into one sun in the bank, or refuses it before anything has
 * changed.
 */
#include "sim/core/economy/SunCollector.h"

#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/economy/Pickups.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/messages/CollectSunMessage.proto.h"

namespace TallowSimCoreLib::Game {

TallowSimErrorCode SunCollector::CollectSun(GameContext& context, const CollectSunMessage& message) {
    GameEntity* sun = context.SimObjects.FindSimObject(message.SunInstanceId());
    // The id may name a piece that has already expired, or an object that is not sun.
    if (sun == nullptr || !sun->Has<SunComponent>())
        return TallowSimErrorCode::InvalidInstanceIdForSunCollect;

    GameResourcesModel::AddResource(context, SUN, 1);
    context.Output.Dispatch(message);
    Pickups::Destroy(context, *sun);
    return TallowSimErrorCode::None;
}

}  // namespace TallowSimCoreLib::Game
