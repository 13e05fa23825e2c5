#include "sim/core/scoring/CascadeSystems.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/scoring/CascadeUnitParameters.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/database/IdTable.h"
#include "simcore/components/CascadeMeterComponent.pb.h"
#include "simcore/messages/ForceFillCascadeMeterMessage.pb.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib {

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

    context.CascadeUnitParameters.SetData(*config, data);
    if (context.CascadeUnitParameters.HasCascadeLogic()) context.SetUnique<CascadeMeterComponent>();
}

void Systems::CascadeTriggerSystem::Update() {
    auto* meter = context.FindUnique<CascadeMeterComponent>();
    if (meter == nullptr) return;
    Report(meter->Points());
    if (meter->Points() < context.CascadeUnitParameters.FillAmount()) return;

    const auto& unit = context.CascadeUnitParameters.UnitToSpawn();
    UnitSpawner::SpawnUnit(context, {.Id = unit.UnitDefinitionId(),
                                     .Position = BoardUtil::GetPosition({unit.Row(), unit.Column()})});
    meter->SetPoints(0);
    Report(0);
}

void Systems::CascadeTriggerSystem::Report(int32_t points) {
    if (points == _lastPoints) return;
    _lastPoints = points;
    context.Output.Dispatch(CascadeMeterUpdatedEventArgs{
        .TicksFilled = points, .TicksTotal = context.CascadeUnitParameters.FillAmount()});
}

}  // namespace TallowSimCoreLib
