#include "sim/core/waves/AntiStallingZombieSystem.h"

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/values/UnitProgression.h"
#include "sim/core/waves/WaveDatabase.h"
#include "sim/core/waves/WaveHealthCalculator.h"
#include "sim/core/waves/WaveSpawner.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void AntiStallingZombieSystem::Update() {
    WaveState& state = *context.Unique<WaveStateComponent>().MutableState();
    if (state.HasSpawnedAntiStallingZombie()) return;
    if (state.AntiStallingCountdownTicksRemaining() > 0)
        UpdateCountdown(state);
    else if (ShouldStartCountdown(state))
        state.SetAntiStallingCountdownTicksRemaining(
            context.Parameters.AntiStallingZombieCountdownTimeInTicks);
}

bool AntiStallingZombieSystem::ShouldStartCountdown(const WaveState& state) {
    if (context.Waves.HasWavesLeft(state)) return false;
    const GlobalGameParameters& parameters = context.Parameters;
    return context.CurrentTick() >= state.LastSpawnedGlobalTick() +
                                        parameters.TimeAfterLastWaveToStartAntiStallingCountdownInTicks ||
           WaveHealthCalculator::GetWaveHealthPercent(context) <=
               parameters.AntiStallingZombieWaveHealthThresholdPercent;
}

void AntiStallingZombieSystem::UpdateCountdown(WaveState& state) {
    const int32_t ticks = state.AntiStallingCountdownTicksRemaining() - 1;
    state.SetAntiStallingCountdownTicksRemaining(ticks);
    if (ticks == context.Parameters.AntiStallingZombieWarningTimeInTicks)
        context.Output.Dispatch(AntiStallingWarningTimeReachedEventArgs{});
    if (ticks > 0) return;

    UnitSpawner::SpawnUnitWithoutCellOccupancy(
        context, {.Id = context.Parameters.AntiStallingZombieId,
                  .Progression = UnitProgression::FromLevel(context.Waves.ZombieLevel),
                  .Position = WaveSpawner::GetSpawnPosition(context, context.Rng.Next(BoardUtil::NumRows))});
    state.SetHasSpawnedAntiStallingZombie(true);
    context.Output.Dispatch(AntiStallingZombieSpawnedEventArgs{});
}

}  // namespace TallowSimCoreLib::Systems
