/*
 * Sets the material of a unit and announces it with an event, either directly or as the action of
 * a payload.
 */
#include "sim/core/combat/MaterialChanger.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

void MaterialChanger::ChangeMaterial(GameContext& context, GameEntity& entity, UnitMaterialType material) {
    const auto* current = entity.Find<MaterialComponent>();
    // Setting the same material again sends no event. A unit without the component always gets
    // one, even if the material equals the component's default.
    if (current != nullptr && current->Material() == material) return;

    entity.GetOrAdd<MaterialComponent>().SetMaterial(material);
    context.Output.Dispatch(MaterialChangedEventArgs{.InstanceId = entity.Id(), .Material = material});
}

void ChangeMaterialResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                     GameEntity& target) {
    MaterialChanger::ChangeMaterial(context, target, action.ChangeMaterial().Material());
}

}  // namespace TallowSimCoreLib::Game
