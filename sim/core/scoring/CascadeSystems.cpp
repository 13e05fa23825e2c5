/*
 * Takes the cascade meter from its first points to the spawn. The initialization system stores the
 * config and creates the meter, so it must start before the timed system, whose Start asks
 * CascadeUnitParameters whether it has work. Kills and the timer then add points to the one
 * CascadeMeterComponent. The trigger system compares them with the fill amount, spawns the unit
 * and empties the meter.
 */
#include "sim/core/scoring/CascadeSystems.h"

#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/scoring/CascadeUnitParameters.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/database/IdTable.h"
#include "simcore/components/CascadeMeterComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TimedCascadeMeterComponent.proto.h"
#include "simcore/messages/ForceFillCascadeMeterMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib {

namespace {

// Needs an existing meter, so callers first check that a fill method is active. Does not stop at
// the fill amount.
void AddCascadePoints(GameContext& context, int32_t points) {
    auto& meter = context.Unique<CascadeMeterComponent>();
    meter.SetPoints(meter.Points() + points);
}

int32_t GetFillInterval(GameContext& context) {
    return TallowSimTime::ConvertMsToTicks(context.CascadeUnitParameters.FillOverTime().IntervalMs());
}

}  // namespace

// Without a meter nothing is dispatched, not even the message. The unit is not spawned here: the
// full meter makes the next update of CascadeTriggerSystem do it.
void Game::CascadeMeter::ForceFill(GameContext& context, const ForceFillCascadeMeterMessage& message) {
    auto* meter = context.FindUnique<CascadeMeterComponent>();
    if (meter == nullptr) return;
    context.Output.Dispatch(message);
    const int32_t full = context.CascadeUnitParameters.FillAmount();
    meter->SetPoints(full);
    context.Output.Dispatch(CascadeMeterUpdatedEventArgs{.TicksFilled = full, .TicksTotal = full});
}

void Systems::CascadeMeterInitializationSystem::Start(const GameInitMessage& init) {
    if (!init.GameState().HasCascadeMeterData()) return;
    const CascadeMeterData& data = init.GameState().CascadeMeterData();
    const CascadeUnitConfig* config =
        IdTable(init.GameDefinition().CascadeUnits()).Find(data.CascadeUnitId());
    if (config == nullptr) return;

    // Must come before HasCascadeLogic, which reads the config and the fill amount stored here.
    context.CascadeUnitParameters.SetData(*config, data);
    if (context.CascadeUnitParameters.HasCascadeLogic()) context.SetUnique<CascadeMeterComponent>();
}

void Systems::ZombieKilledCascadeMeterFillSystem::Update(GameEntity& zombie) {
    if (!context.CascadeUnitParameters.HasFromKillsFillMethod()) return;
    const GlobalGameCascadeParameters& cascade = context.Parameters.Cascade;
    const auto& properties = zombie.Definition->UnitProperties().Zombie();
    const int32_t points =
        properties.HasCascadePointsOverride() ? properties.CascadePointsOverride() : cascade.PointsPerZombie;
    // A zombie that dies beside the board counts for the nearest edge column.
    const int32_t column = std::clamp(BoardUtil::GetColumnFromPosition(zombie.Get<PositionComponent>().X()),
                                      0, BoardUtil::NumCols - 1);
    // A column without a multiplier counts as 1. Fractions are dropped: 5 points times 1.5 give 7.
    AddCascadePoints(context, (cascade.TryGetMultiplierForColumn(column).value_or(1) * points).Floor());
}

void Systems::TimedCascadeMeterFillSystem::Start(const GameInitMessage&) {
    if (!context.CascadeUnitParameters.HasOverTimeFillMethod()) return;
    auto& timer = context.SetUnique<TimedCascadeMeterComponent>();
    timer.SetTicksRemaining(GetFillInterval(context));
    timer.SetPointsToGrant(context.CascadeUnitParameters.FillOverTime().PointsToGrant());
}

void Systems::TimedCascadeMeterFillSystem::Update() {
    auto* timer = context.FindUnique<TimedCascadeMeterComponent>();
    if (timer == nullptr) return;
    timer->SetTicksRemaining(timer->TicksRemaining() - 1);
    // If the interval is 0 ticks, TicksRemaining is below 0 here. So no points are ever added.
    if (timer->TicksRemaining() != 0) return;

    AddCascadePoints(context, timer->PointsToGrant());
    // Starts the next interval. With 3 ticks, points are added in updates 3, 6, 9 and so on.
    timer->SetTicksRemaining(GetFillInterval(context));
}

void Systems::CascadeTriggerSystem::Update() {
    auto* meter = context.FindUnique<CascadeMeterComponent>();
    if (meter == nullptr) return;
    // Reports before the meter is emptied, so that listeners see it full before they see 0.
    Report(meter->Points());
    if (meter->Points() < context.CascadeUnitParameters.FillAmount()) return;

    const auto& unit = context.CascadeUnitParameters.UnitToSpawn();
    UnitSpawner::SpawnUnit(context, {.Id = unit.UnitDefinitionId(),
                                     .Position = BoardUtil::GetPosition({unit.Row(), unit.Column()})});
    // Points above the fill amount are lost: 80 of 75 leaves 0, not 5.
    meter->SetPoints(0);
    Report(0);
}

// Skips values that have not changed. Because _lastPoints begins at 0, an empty meter is not
// reported at the start.
void Systems::CascadeTriggerSystem::Report(int32_t points) {
    if (points == _lastPoints) return;
    _lastPoints = points;
    context.Output.Dispatch(CascadeMeterUpdatedEventArgs{
        .TicksFilled = points, .TicksTotal = context.CascadeUnitParameters.FillAmount()});
}

}  // namespace TallowSimCoreLib
