#include "sim/core/abilities/CooldownSystems.h"

#include <algorithm>

#include "sim/core/abilities/ElapsedTimeUtils.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/AbilityIdlePeriodComponent.proto.h"
#include "simcore/components/ActionCooldownComponent.proto.h"
#include "simcore/components/AllAbilityCooldownComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void ArmingCooldownSystem::OnCounterComplete(GameEntity& unit) {
    context.Output.Dispatch(UnitArmedEventArgs{.InstanceId = unit.Id()});
}

void ActionCooldownSystem::Update(GameEntity& ability) {
    auto& cooldown = ability.Get<ActionCooldownComponent>();
    const FixedPoint elapsedTimeInMs = ElapsedTimeUtils::GetNewElapsedTime(
        FixedPoint::FromRaw(cooldown.ElapsedTimeInMs()),
        StatCalculator::Calculate(*ability.UnitEntity, COOLDOWN_SPEED_PERCENT_STAT));
    const int32_t ticks = TallowSimTime::ConvertMsToTicks(cooldown.TotalTimeInMs() - elapsedTimeInMs.Floor());
    cooldown.SetElapsedTimeInMs(elapsedTimeInMs.Raw);
    cooldown.SetTicksRemaining(ticks);
    if (const auto* broadcast = ability.Find<BroadcastCooldownComponent>())
        context.Output.Dispatch(
            ActionCooldownUpdatedEventArgs{.InstanceId = ability.Get<AbilityComponent>().SourceId(),
                                           .TicksRemaining = std::max(0, ticks),
                                           .TicksTotal = broadcast->TotalTicks()});
    if (ticks < 1) ability.Remove<ActionCooldownComponent>();
}

void ResetAllAbilityCooldownSystem::Update(GameEntity& unit) {
    unit.Add<AllAbilityCooldownComponent>().SetTicksRemaining(
        unit.Get<AbilityIdlePeriodComponent>().CooldownTicks());
}

}  // namespace TallowSimCoreLib::Systems
