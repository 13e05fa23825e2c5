#include "sim/core/units/UnitDetacher.h"

#include <algorithm>

#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void NoteFirstDetachment(GameContext& context, GameEntity& unit) {
    if (!unit.Has<UnitAttachmentTracker>())
        unit.Add<UnitAttachmentTracker>().SetDetachTimeInTicks(context.CurrentTick());
}

void FreeFormationChildren(GameContext& context, GameEntity& parent) {
    auto& formation = parent.Get<FormationParentComponent>();
    for (int32_t& slot : *formation.MutableChildInstanceIds()) {
        if (GameEntity* child = context.SimObjects.FindSimObject(slot))
            child->RemoveIfPresent<FormationChildComponent>();
        slot = InstanceId::InvalidId;
    }
    formation.SetCurrentChildCount(0);
    NoteFirstDetachment(context, parent);
}

void LeaveFormation(GameContext& context, GameEntity& child) {
    GameEntity* parent = context.SimObjects.FindSimObject(child.Get<FormationChildComponent>().ParentId());
    child.Remove<FormationChildComponent>();
    if (parent == nullptr) return;

    auto& formation = parent->Get<FormationParentComponent>();
    std::ranges::replace(*formation.MutableChildInstanceIds(), child.Id().IntValue,
                         InstanceId::InvalidId.IntValue);
    formation.SetCurrentChildCount(formation.CurrentChildCount() - 1);
    NoteFirstDetachment(context, *parent);
}

}  // namespace

void UnitDetacher::Detach(GameContext& context, GameEntity& pusher, GameEntity& pushee) {
    pusher.Remove<PusherComponent>();
    NoteFirstDetachment(context, pusher);
    pushee.Remove<PusheeComponent>();

    for (GameEntity* unit : {&pusher, &pushee})
        if (!unit->Has<DeadComponent>())
            AbilityResolver::TriggerReactionaryAbilities(context, *unit, {.TriggerType = ON_DETACHED});
    context.Output.Dispatch(UnitsDetachedEventArgs{.PusherId = pusher.Id(), .PusheeId = pushee.Id()});
}

void UnitDetacher::DetachFromPartners(GameContext& context, GameEntity& unit) {
    if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, unit)) Detach(context, *pusher, unit);
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, unit)) Detach(context, unit, *pushee);
}

void UnitDetacher::DetachFromFormations(GameContext& context, GameEntity& unit) {
    if (unit.Has<FormationParentComponent>()) FreeFormationChildren(context, unit);
    if (unit.Has<FormationChildComponent>()) LeaveFormation(context, unit);
}

void UnitDetacher::TryDetachFormation(GameContext& context, GameEntity& unit) {
    if (unit.Has<FormationParentComponent>())
        FreeFormationChildren(context, unit);
    else if (unit.Has<FormationChildComponent>())
        LeaveFormation(context, unit);
}

}  // namespace TallowSimCoreLib::Game
