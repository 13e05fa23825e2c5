#include "sim/core/payloads/PayloadPredictedTargetResolver.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PredictedGridCellOccupancyComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

template <class Visitor>
void ForEachUnitThatOccupiesCells(GameContext& context, const GameEntity& payload, Visitor visit) {
    const auto& component = payload.Get<PayloadComponent>();
    for (const PayloadAction& action : component.Actions()) {
        if (!action.HasSpawnUnit()) continue;
        const UnitDefinition& unit = context.UnitDatabase.GetUnitDefinition(
            action.SpawnUnit().CloneSelf() ? component.SourceUnitId() : action.SpawnUnit().UnitId());
        if (UnitDefinitionExtensions::IsGridCellOccupier(unit)) visit(unit);
    }
}

}  // namespace

void PayloadPredictedTargetResolver::ResolvePredictedTarget(GameContext& context, GameEntity& payload,
                                                            InstanceId predictedTarget) {
    ForEachUnitThatOccupiesCells(context, payload, [&](const UnitDefinition& unit) {
        context.GridCells.AddUnitFromDefinition(unit, predictedTarget, payload);
    });
}

void PayloadPredictedTargetResolver::ResolvePredictedTargets(
    GameContext& context, GameEntity& payload,
    const google::protobuf::RepeatedField<int32_t>& predictedTargets) {
    ForEachUnitThatOccupiesCells(context, payload, [&](const UnitDefinition& unit) {
        context.GridCells.AddUnitFromDefinition(unit, predictedTargets, payload);
    });
}

void PayloadPredictedTargetResolver::RemovePredictedTargets(GameContext& context, const GameEntity& payload) {
    const auto* kept = payload.Find<PredictedGridCellOccupancyComponent>();
    if (kept == nullptr) return;
    ForEachUnitThatOccupiesCells(context, payload, [&](const UnitDefinition& unit) {
        context.GridCells.RemoveUnitsFromDefinition(unit, kept->GridCellInstanceIds());
    });
}

}  // namespace TallowSimCoreLib::Game
