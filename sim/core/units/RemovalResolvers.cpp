/*
 * Resolves payload actions by putting components on the affected unit, without destroying it here.
 * Kills also record who caused them, and a transformation is announced by an event at once.
 */
#include "sim/core/units/RemovalResolvers.h"

#include "sim/core/combat/KilledExtensions.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/TransformationComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

void DestroyResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity& payload,
                              GameEntity& target) {
    // The mark is set but never cleared here, so a later action that does generate score does not
    // take it back.
    if (!action.Destroy().ShouldGenerateScore()) target.Set<GeneratesNoScoreComponent>();
    target.Set<DeadComponent>();
    KilledExtensions::AddKiller(target, payload);
}

void DestroySelfResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity& payload) {
    const InstanceId sourceId = payload.Get<PayloadComponent>().SourceId();
    GameEntity* source = context.SimObjects.FindSimObject(sourceId);
    // The source may be gone by the time its payload resolves. A stored source is spared as well.
    if (source == nullptr || source->Has<StoredComponent>()) return;
    source->Set<DeadComponent>();
    // The source is listed as its own killer, and the kill counts as one by its own faction.
    KilledExtensions::AddKiller(*source, sourceId, true, payload);
}

void RemoveUnitResolver::Resolve(GameContext&, const PayloadAction&, GameEntity&, GameEntity& target) {
    target.Set<RemovedComponent>();
}

void TransformResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                GameEntity& target) {
    const auto& transform = action.Transform();
    // Replace lets a unit be transformed again: the new id takes the place of the old one.
    TransformationComponent& transformation = target.Replace<TransformationComponent>();
    transformation.SetTransformationId(transform.TransformationId());
    transformation.SetOnlyChangeAnimationState(transform.OnlyChangeAnimationState());
    context.Output.Dispatch(
        UnitTransformedEventArgs{.InstanceId = target.Id(),
                                 .TransformationId = transform.TransformationId(),
                                 .OnlyChangeAnimationState = transform.OnlyChangeAnimationState()});
}

}  // namespace TallowSimCoreLib::Game
