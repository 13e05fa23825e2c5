/*
 * Prolongs the summoning of a unit and announces its end. The counter for the summoning runs in
 * CountdownSystem, which calls OnCounterComplete when it is done.
 */
#include "sim/core/units/Summoning.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "simcore/components/AfterSpawnActionDelayComponent.proto.h"
#include "simcore/components/AfterSpawnTargetableDelayComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib {

void Game::DelaySummoning(GameEntity& unit, int32_t delayInTicks) {
    auto prolong = [delayInTicks](auto& counter) {
        counter.SetTicksRemaining(counter.TicksRemaining() + delayInTicks);
    };
    // The unit must be in the middle of being summoned, as Get expects the component. The other
    // two counters are added if needed. All three grow by the same amount: with 20 ticks left, a
    // delay of 30 gives 50.
    prolong(unit.Get<SummoningInComponent>());
    prolong(unit.GetOrAdd<AfterSpawnActionDelayComponent>());
    prolong(unit.GetOrAdd<AfterSpawnTargetableDelayComponent>());
}

void Systems::SummoningSystem::OnCounterComplete(GameEntity& unit) {
    context.Output.Dispatch(UnitSummonedEventArgs{
        .InstanceId = unit.Id(),
        .Position = Position::FromComponent(unit.Get<PositionComponent>()),
    });
}

}  // namespace TallowSimCoreLib
