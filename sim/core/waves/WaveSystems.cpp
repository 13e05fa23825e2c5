#include "sim/core/waves/WaveSystems.h"

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveDatabase.h"
#include "sim/core/waves/WaveHealthCalculator.h"
#include "sim/core/waves/WaveSpawner.h"
#include "simcore/components/BossTrackerComponent.proto.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

void SetStandardStallLimits(WaveState& state, const GlobalGameParameters& parameters) {
    state.SetMaxStallTicks(parameters.MaxStandardWaveStallTicks);
    state.SetWaveHealthThresholdPercent(parameters.StandardWaveStallHealthThresholdPercent);
}

}  // namespace

void WaveInitializationSystem::Start(const GameInitMessage& init) {
    const BattleGeneratedStage& stage = init.GameDefinition().GeneratedStageData();
    context.Waves.ZombieLevel = stage.ZombieLevel();
    context.Waves.SetWaves(init.GameState().BattleData().BattleId(), stage.Waves());

    WaveState& state = *context.SetUnique<WaveStateComponent>().MutableState();
    if (init.GameState().SimState().HasCurrentWaveState())
        state = init.GameState().SimState().CurrentWaveState();
    else
        SetStandardStallLimits(state, context.Parameters);
}

void WaveActionSystem::Start(const GameInitMessage& init) {
    // A restored battle has called CheckWaves in this tick already, before it was saved. Another call could
    // stop the waves at the next stall slot (see WaveDatabase.h) too early.
    if (!init.GameState().SimState().HasCurrentWaveState()) CheckWaves();
}

void WaveActionSystem::Update() {
    WaveState& state = State();
    if (state.DelayTicks() > 0) {
        state.SetDelayTicks(state.DelayTicks() - 1);
        return;
    }
    const BossTrackerComponent* boss = context.FindUnique<BossTrackerComponent>();
    if (boss != nullptr && boss->HasBossDeathTriggered()) return;

    if (state.IsStalled()) {
        ResumeGenerationIfPossible();
        return;
    }
    state.SetCurrentTick(state.CurrentTick() + 1);
    context.Output.Dispatch(WaveTickChangedEventArgs{state.CurrentTick()});
    CheckWaves();
}

WaveState& WaveActionSystem::State() { return *context.Unique<WaveStateComponent>().MutableState(); }

void WaveActionSystem::CheckWaves() {
    WaveState& state = State();
    while (context.Waves.HasWavesLeft(state)) {
        const RuntimeWaveData& next = context.Waves.GetWaveAt(state.NextWaveIndex());
        if (next.IsStallSlot()) {
            state.SetIsStalled(true);
            state.SetWaveHealthThresholdPercent(next.WaveData->StallWave().WaveHealthThresholdPercent());
            state.SetMaxStallTicks(next.MaxStallTicks);
            state.SetNextWaveIndex(state.NextWaveIndex() + 1);
            return;
        }
        if (!next.ShouldSpawn(state.CurrentTick())) return;
        if (!CanSpawnNextWave()) {
            state.SetIsStalled(true);
            return;
        }
        SpawnAllStandardWavesAtCurrentTick();
    }
}

void WaveActionSystem::ResumeGenerationIfPossible() {
    if (!CanSpawnNextWave()) return;

    for (GameEntity& unit : context.GetGroup(AllOf<WaveUnitComponent>()))
        unit.Set<WaveUnitComponent>(false);
    WaveState& state = State();
    state.SetIsStalled(false);
    state.SetStallWaveHealthTotal(0);
    SetStandardStallLimits(state, context.Parameters);
    CheckWaves();
}

bool WaveActionSystem::CanSpawnNextWave() {
    const WaveState& state = State();
    return context.CurrentTick() - state.LastSpawnedGlobalTick() >= state.MaxStallTicks() ||
           WaveHealthCalculator::GetWaveHealthPercent(context) <= state.WaveHealthThresholdPercent();
}

void WaveActionSystem::SpawnAllStandardWavesAtCurrentTick() {
    const WaveState& state = State();
    auto isNextDueToo = [&] {
        if (!context.Waves.HasWavesLeft(state)) return false;
        const RuntimeWaveData& next = context.Waves.GetWaveAt(state.NextWaveIndex());
        return next.IsStandardWave() && next.ShouldSpawn(state.CurrentTick());
    };
    do {
        SpawnWave();
    } while (isNextDueToo());
}

void WaveActionSystem::SpawnWave() {
    WaveState& state = State();
    const RuntimeWaveData& wave = context.Waves.GetWaveAt(state.NextWaveIndex());
    const bool isFinal = context.Waves.IsWaveAtFinal(state.NextWaveIndex());

    const int32_t health = WaveSpawner::SpawnUnits(context, *wave.WaveData);
    state.SetLastSpawnedGlobalTick(context.CurrentTick());
    state.SetNextWaveIndex(state.NextWaveIndex() + 1);
    state.SetStallWaveHealthTotal(state.StallWaveHealthTotal() + health);
    context.Output.Dispatch(WaveStartedEventArgs{state.WaveIndex(), isFinal, wave.IsHugeWave()});
    state.SetWaveIndex(state.WaveIndex() + 1);
}

}  // namespace TallowSimCoreLib::Systems
