/*
 * Applies the resource cheats by reporting the input first and then changing the entity or bank it
 * concerns.
 */
#include "sim/core/economy/ResourceCheater.h"

#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "simcore/components/ResourceBanksComponent.proto.h"
#include "simcore/messages/CheatEnableUnlimitedResourcesMessage.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"

namespace TallowSimCoreLib::Game {

void ResourceCheater::AddUnlimitedResources(GameContext& context,
                                            const CheatEnableUnlimitedResourcesMessage& message) {
    context.Output.Dispatch(message);
    // HasUnlimitedResources looks for this mark on the same entity, so payments are free from here
    // on.
    context.FindUniqueEntity<ResourceBanksComponent>()->Set<UnlimitedResourcesComponent>();
}

void ResourceCheater::ModifyResources(GameContext& context, const CheatModifyResourcesMessage& message) {
    // Other types have no bank, and AddResource would throw for them. They are ignored without an
    // event.
    if (message.Type() != SUN && message.Type() != PLANT_FOOD && message.Type() != PROMOTIONS) return;
    context.Output.Dispatch(message);
    GameResourcesModel::AddResource(context, message.Type(), message.Delta());
}

}  // namespace TallowSimCoreLib::Game
