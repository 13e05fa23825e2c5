#include "sim/core/abilities/DeathTriggers.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/AbilityEffectFinder.h"
#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadGeneratingPayloadUtils.h"
#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

void DeathSpotTriggerResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                       GameEntity& target) {
    const GridCell cell = BoardUtil::GetCellAt(Position::FromComponent(target.Get<PositionComponent>()));
    const GameEntity* cellEntity = context.GridCells.FindGridCellEntity(cell);
    const bool isTaken = context.GridCells.IsOccupiedCell(cell) || context.GridCells.IsRestrictedCell(cell);
    if (cellEntity == nullptr || (isTaken && !action.DeathSpotTrigger().TriggersOnOccupiedCells())) return;

    const int32_t abilityId = payload.Get<PayloadComponent>().AbilityId();
    const auto& actions =
        AbilityEffectFinder::FindEffect(context, abilityId, AbilityEffect::kDeathSpotTrigger)
            .DeathSpotTrigger()
            .Actions();
    if (actions.empty()) return;

    GameEntity& spot = PayloadFactory::CreatePayloadEntity(context, payload, payload.Id(),
                                                           payload.Get<PositionComponent>(), payload);
    PayloadGeneratingPayloadUtils::SetPayloadLocation(context, payload, spot);
    spot.Get<TargetsComponent>().MutableTargets()->Add(cellEntity->Id());
    PayloadGeneratingPayloadUtils::AddActions(context, payload, spot, spot, actions);
    PayloadPredictedTargetResolver::ResolvePredictedTarget(context, spot, cellEntity->Id());
    spot.Set<DoActionComponent>();
}

}  // namespace TallowSimCoreLib::Game

namespace TallowSimCoreLib::Systems {

void ResolveDeathTriggerSystem::Update(GameEntity& deadUnit) {
    for (GameEntity& unit : _unitsWithTrigger)
        AbilityResolver::TriggerReactionaryAbilities(context, unit,
                                                     {.TriggerType = ON_DEATH, .DeadUnit = &deadUnit});
}

}  // namespace TallowSimCoreLib::Systems
