#include "sim/core/battle/FrameSystems.h"

#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/TickComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

void TickSystem::Start(const GameInitMessage& init) {
    const SimStateData& state = init.GameState().SimState();
    TickComponent& tick = context.SetUnique<TickComponent>();
    tick.SetCurrentTick(state.CurrentTick());
    tick.SetTotalRunningTicks(state.TotalRunningTicks());
}

void TickSystem::Update() {
    TickComponent& tick = context.Unique<TickComponent>();
    tick.SetCurrentTick(tick.CurrentTick() + 1);
    tick.SetTotalRunningTicks(tick.TotalRunningTicks() + 1);
    context.Output.Dispatch(CurrentTickChangedEventArgs{tick.CurrentTick()});
}

void RngSeedSystem::Start(const GameInitMessage& init) {
    const SimStateData& state = init.GameState().SimState();
    context.Rng.SetFromSeedAndCallCount(state.seed(), state.RngCallCount());
}

}  // namespace TallowSimCoreLib::Systems
