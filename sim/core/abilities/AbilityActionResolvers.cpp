/*
 * Carries out payload actions that change a unit's abilities, behavior, state or arming. The
 * settings come from the action or the payload, and the result goes into the components of the
 * target, or for UnarmSelfResolver into those of the payload's source. Where a resolver dispatches
 * an event, it does so after the change, so the event reports what the unit already has.
 */
#include "sim/core/abilities/AbilityActionResolvers.h"

#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/ArmingComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/StateComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

void AbilityApplicationResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                         GameEntity& target) {
    // A copy, because AddAbility may remove the projectile to which `action` belongs. Another object may then
    // reuse the projectile's components, and overwrite `action`.
    const AbilityEntry entry = action.ApplyAbility().Entry();
    AbilityApplier::AddAbility(context, target, entry);
    // Uses the copy again, as `action` may have been overwritten by now.
    context.Output.Dispatch(
        AddedAbilityEventArgs{.AbilityId = entry.AbilityId(), .UnitInstanceId = target.Id()});
}

void ChangeBehaviorStateResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                          GameEntity& target) {
    // Only stores the request. The behavior is switched later, so that an attack in progress can
    // end first.
    target.Replace<WillChangeBehaviorComponent>().SetNewBehaviorId(action.ChangeBehaviorState().BehaviorId());
}

void ChangeStateResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity& payload,
                                  GameEntity& target) {
    // The state comes from the payload's values, not from the action.
    const int32_t stateId = PayloadExtensions::GetValue(payload.Get<PayloadComponent>(), STATE_ID);
    target.Replace<StateComponent>().SetStateId(stateId);
    context.Output.Dispatch(ChangedStateEventArgs{.UnitInstanceId = target.Id(), .StateId = stateId});
}

void AutoArmResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity&, GameEntity& target) {
    // A unit is arming while it has this component. The caller must choose targets that have it,
    // because the event is sent without a check.
    target.Remove<ArmingComponent>();
    context.Output.Dispatch(UnitArmedEventArgs{.InstanceId = target.Id()});
}

void UnarmSelfResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload) {
    // The source may be gone by the time the payload takes effect, and then nothing happens.
    GameEntity* source = UnitFinder::FindUnit(context, payload.Get<PayloadComponent>().SourceId());
    if (source == nullptr) return;
    // If the source is still arming, its countdown is overwritten with the action's time.
    source->Replace<ArmingComponent>().SetTicksRemaining(action.UnarmSelf().ArmTimeInTicks());
    context.Output.Dispatch(UnitUnarmedEventArgs{.InstanceId = source->Id()});
}

void RestoreChargesResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                     GameEntity& target) {
    for (auto [entry, ability] : UnitAbilities(target)) {
        auto* charges = ability.Find<AbilityChargesComponent>();
        // An ability without a charge component is skipped. The loop has no early exit: each entry
        // with this ID is filled up to its total, and an ID that the unit does not have changes
        // nothing.
        if (charges == nullptr || entry.AbilityId() != action.RestoreCharges().AbilityId()) continue;
        charges->SetChargesRemaining(charges->TotalCharges());
        context.Output.Dispatch(RestoredChargesEventArgs{.TotalCharges = charges->TotalCharges(),
                                                         .AbilityId = entry.AbilityId(),
                                                         .UnitInstanceId = target.Id()});
    }
}

void ManualActivateAbilityResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity&,
                                            GameEntity& target) {
    // The action names no ability, so what starts depends on the trigger type and on the ability's
    // own conditions, such as the charges left.
    AbilityResolver::TriggerReactionaryAbilities(context, target, {.TriggerType = ON_MANUAL_ACTIVATE});
}

}  // namespace TallowSimCoreLib::Game
