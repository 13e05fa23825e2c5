/*
 * Drops sun from the sky at an interval, and handles the effects that add sun, take it away or
 * change the interval. The accumulator counts the ticks of the current interval that have passed,
 * while the last and next tick place the same interval on the battle's clock, so code that changes
 * one must keep the other in step. The system first asks whether sun still falls, then advances by
 * one tick, and on completion hands the amount to GenerateSun, which fills the bank or the board.
 * The flags that end the falling live in the wave state.
 */
#include "sim/core/economy/SunGenerator.h"

#include <algorithm>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/values/Multitudes.h"
#include "sim/core/waves/WaveDatabase.h"
#include "sim/core/waves/WaveHealthCalculator.h"
#include "simcore/components/LifespanComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/SunComponent.proto.h"
#include "simcore/components/SunGeneratorComponent.proto.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib {

namespace {

// The rate is the length of an interval in milliseconds, so a higher rate means less sun.
int32_t IntervalOf(const SunGeneratorComponent& generator) {
    return TallowSimTime::ConvertMsToTicks(generator.Rate());
}

void SendGeneratorUpdated(GameContext& context, const SunGeneratorComponent& generator) {
    context.Output.Dispatch(SunGeneratorUpdatedEventArgs{generator.LastTick(), generator.NextTick()});
}

// Moves the current interval so that `accumulator` ticks of it have passed at `tick`.
void SetProgress(SunGeneratorComponent& generator, int32_t accumulator, int32_t tick) {
    generator.SetAccumulator(accumulator);
    // Negative progress puts the start in the future: -5 ticks at tick 0 with an interval of 10
    // gives 5 and 15.
    generator.SetLastTick(tick - accumulator);
    generator.SetNextTick(generator.LastTick() + IntervalOf(generator));
}

// Adds ticks to the current interval. If this completes the interval, begins the next one and returns true.
bool Advance(SunGeneratorComponent& generator, int32_t ticks) {
    const int32_t interval = IntervalOf(generator);
    generator.SetAccumulator(generator.Accumulator() + ticks);
    if (generator.Accumulator() < interval) return false;

    // Ticks beyond the interval count towards the next one: 6 + 5 with an interval of 10 leaves 1.
    // One call completes one interval at most, so the accumulator stays below the interval only if
    // `ticks` does not exceed it.
    generator.SetAccumulator(generator.Accumulator() - interval);
    generator.SetLastTick(generator.NextTick());
    generator.SetNextTick(generator.NextTick() + interval);
    return true;
}

int32_t AdjustTicksAndGetAdditionalSun(GameContext& context, int32_t percent) {
    auto& generator = context.Unique<SunGeneratorComponent>();
    const int32_t ticks = MathUtil::MultiplyByIntPercent(IntervalOf(generator), percent);
    if (ticks < 1) return 0;

    const bool isComplete = Advance(generator, ticks);
    // These ticks were granted, not waited for, so the interval moves back on the clock. At tick 5
    // of an interval from 0 to 10, 5 granted ticks complete it, and the next one runs from 5 to 15
    // instead of 10 to 20.
    generator.SetLastTick(generator.LastTick() - ticks);
    generator.SetNextTick(generator.NextTick() - ticks);
    SendGeneratorUpdated(context, generator);
    return isComplete ? generator.IncrementValue() : 0;
}

// Makes a piece worth 1 sun, since that is what CollectSun pays for it.
void CreateSunObject(GameContext& context, bool fromSky, InstanceId sourceId) {
    GameEntity& sun = context.SimObjects.CreateSimObject();
    sun.Add<SunComponent>().SetSourceId(InstanceId::InvalidId);
    sun.Add<LifespanComponent>().SetTicksRemaining(context.Parameters.SunLifespanInTicks);
    context.Output.Dispatch(SunSpawnedEventArgs{sun.Id(), fromSky, sourceId});
}

// True if sun still falls from the sky, which it does until stopTick. Raises one event as a warning before
// stopTick, and another at stopTick.
bool FallsUntil(GameContext& context, WaveState& state, int32_t stopTick, int32_t warningTicks) {
    if (context.CurrentTick() >= stopTick) {
        // The flag is still unset only on the first call at or after stopTick, so the event goes
        // out once.
        if (!state.IsSunGenerationStopped()) context.Output.Dispatch(SunGenerationStoppedEventArgs{});
        state.SetIsSunGenerationStopped(true);
        return false;
    }
    if (context.CurrentTick() >= stopTick - warningTicks && !state.IsSunGenerationWarningEndingFired()) {
        context.Output.Dispatch(SunGenerationEndingEventArgs{});
        state.SetIsSunGenerationWarningEndingFired(true);
    }
    return true;
}

// True once the health of the last wave has fallen to the threshold. Stays true after that.
bool IsLastWaveWornDown(GameContext& context, WaveState& state) {
    if (context.Waves.HasWavesLeft(state)) return false;
    // The result is latched, so a wave that regains health does not extend the time that sun
    // falls.
    if (state.HasReachSunGenerationHealthThreshold()) return true;
    if (WaveHealthCalculator::GetWaveHealthPercent(context) >
        context.Parameters.SunGenerationLastWaveHealthThresholdPercent)
        return false;

    state.SetHasReachSunGenerationHealthThreshold(true);
    state.SetTickWhenSunGenerationHealthThresholdReached(context.CurrentTick());
    return true;
}

}  // namespace

void Game::SunGenerator::GenerateSun(GameContext& context, int32_t amount, bool fromSky,
                                     InstanceId sourceId) {
    if (!context.Parameters.HasTappableSun) {
        GameResourcesModel::AddResource(context, SUN, amount);
        return;
    }
    for (int32_t piece = 0; piece < LimitMultitude(amount); ++piece)
        CreateSunObject(context, fromSky, sourceId);
}

void Game::SunGenerator::AddSunPercent(GameContext& context, PercentRemainder percent) {
    // A sun completed by the remainder is banked together with the whole part, even if sun is
    // tappable.
    const int32_t sun = percent.Whole + AdjustTicksAndGetAdditionalSun(context, percent.Remainder);
    if (sun > 0) GameResourcesModel::AddResource(context, SUN, sun);
}

void Game::ModifySunResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity& payload) {
    const auto& carried = payload.Get<PayloadComponent>();
    int32_t amount = PayloadExtensions::GetValue(carried, SUN_VALUE);
    // A loss cannot lie on the board, so it goes to the bank like instant sun. The event then
    // reports the change that the bank really made: taking 8 from a bank of 5 reports -5.
    if (amount < 1 || PayloadExtensions::GetValue(carried, IS_INSTANT) > 0)
        amount = GameResourcesModel::AddResource(context, SUN, amount);
    else
        SunGenerator::GenerateSun(context, amount, false, carried.SourceId());
    context.Output.Dispatch(SunValueModifiedEventArgs{carried.SourceId(), amount});
}

void Game::SetSunGenerationRateResolver::Resolve(GameContext& context, const PayloadAction&,
                                                 GameEntity& payload) {
    const auto& carried = payload.Get<PayloadComponent>();
    auto& generator = context.Unique<SunGeneratorComponent>();
    // Must be read before the rate changes. The minimum of 1 avoids a division by zero.
    const int32_t oldInterval = std::max(1, IntervalOf(generator));
    generator.SetRate(PayloadExtensions::GetValue(carried, SUN_GENERATION_RATE));
    // Multiplies before dividing, because the integer division would lose the fraction. Going from
    // 10 to 30 ticks with 5 passed gives 30 * 5 / 10 = 15, so at tick 5 the next sun is due at
    // tick 20.
    SetProgress(generator, IntervalOf(generator) * generator.Accumulator() / oldInterval,
                context.CurrentTick());
    context.Output.Dispatch(SunGenerationRateModifiedEventArgs{carried.SourceId(), generator.Rate()});
    SendGeneratorUpdated(context, generator);
}

void Systems::SunGeneratorSystem::Start(const GameInitMessage& init) {
    _isBossBattle = init.GameDefinition().GameModeConfig().EnableWinByBossDeath();
    const CombatResources& resources = init.GameState().Resources();
    auto& generator = context.Unique<SunGeneratorComponent>();
    // The override counts back from the first fall; otherwise the progress carried in the game
    // state goes on. The generator's rate must be set by now.
    const int32_t accumulator =
        resources.HasFirstFallingSunDelayOverride()
            ? IntervalOf(generator) - TallowSimTime::ConvertMsToTicks(resources.FirstFallingSunDelayInMs())
            : resources.AccumulatedSunTicks();
    SetProgress(generator, accumulator, 0);
    SendGeneratorUpdated(context, generator);
}

void Systems::SunGeneratorSystem::Update() {
    auto& generator = context.Unique<SunGeneratorComponent>();
    // The order matters: ShouldGenerateSun raises the ending events as it checks, and progress
    // stands still once it returns false. In the tick at which sun stops, none falls.
    if (!ShouldGenerateSun() || !Advance(generator, 1)) return;
    SendGeneratorUpdated(context, generator);
    SunGenerator::GenerateSun(context, generator.IncrementValue(), true, InstanceId::InvalidId);
}

bool Systems::SunGeneratorSystem::ShouldGenerateSun() {
    const GlobalGameParameters& parameters = context.Parameters;
    WaveState& state = *context.Unique<WaveStateComponent>().MutableState();
    if (_isBossBattle)
        return FallsUntil(context, state, parameters.BossSunGenerationTimeInTicks,
                          parameters.BossSunGenerationEndingWarningTimeInTicks);
    if (!IsLastWaveWornDown(context, state)) return true;
    // If the wave is worn down at tick 50, a run time of 30 ticks and a warning time of 10 give a
    // warning at 70 and the stop at 80.
    return FallsUntil(context, state,
                      state.TickWhenSunGenerationHealthThresholdReached() +
                          parameters.SunGenerationRunTimeAfterLastWaveInTicks,
                      parameters.SunGenerationEndingWarningTimeInTicks);
}

}  // namespace TallowSimCoreLib
