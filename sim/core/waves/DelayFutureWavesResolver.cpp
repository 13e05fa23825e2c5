#include "sim/core/waves/DelayFutureWavesResolver.h"

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/units/Summoning.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"

namespace TallowSimCoreLib::Game {

void DelayFutureWavesResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&) {
    const int32_t ticks = action.DelayFutureWaves().DelayInTicks();
    WaveState& state = *context.Unique<WaveStateComponent>().MutableState();
    state.SetDelayTicks(state.DelayTicks() + ticks);
    for (GameEntity& zombie : context.GetGroup(AllOf<ZombieComponent, SummoningInComponent>()))
        DelaySummoning(zombie, ticks);
    context.Output.Dispatch(DelayFutureWavesEventArgs{ticks});
}

}  // namespace TallowSimCoreLib::Game
