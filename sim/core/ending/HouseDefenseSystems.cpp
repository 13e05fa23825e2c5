#include "sim/core/ending/HouseDefenseSystems.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/ending/GoalChecker.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/CantReachGoalComponent.proto.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/components/LossAversionComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

SpawnInstantDefensePlantSystem::SpawnInstantDefensePlantSystem(GameContext& context)
    : UpdatableSimSystem(context, GoalChecker::ReachedGoalMatcher),
      _card(context.GetGroup(AllOf<InstantDefensePlantLoadoutItem>())),
      _waitingPlant(context.GetGroup(AllOf<InstantDefenseUnitComponent>())) {}

void SpawnInstantDefensePlantSystem::Start(const GameInitMessage&) {
    // In a restored battle, a plant may be waiting already.
    if (_waitingPlant.IsEmpty()) TrySpawnNextInstantDefensePlant();
}

void SpawnInstantDefensePlantSystem::Update(GameEntity& zombie) {
    const auto& position = zombie.Get<PositionComponent>();
    if (position.X() >= context.Parameters.InstantDefensePlantActivationLineX || _waitingPlant.IsEmpty())
        return;

    ActivateInstantDefensePlantAbility(*_waitingPlant.SingleEntity(), position.Z());
    GameEntity& card = *_card.SingleEntity();
    LoadoutItems::SetUses(context, card, card.Get<LoadoutItemUsesComponent>().UsesRemaining() - 1);
    TrySpawnNextInstantDefensePlant();
}

void SpawnInstantDefensePlantSystem::TrySpawnNextInstantDefensePlant() {
    const GameEntity& card = *_card.SingleEntity();
    if (card.Get<LoadoutItemUsesComponent>().UsesRemaining() < 1) return;

    GameEntity& plant = UnitSpawner::SpawnUnitWithoutCellOccupancy(
        context, {.Id = card.Get<LoadoutItemComponent>().UnitId(),
                  .Position = BoardUtil::GetPosition({BoardUtil::MiddleRowIndex, -1})});
    plant.Set<InstantDefenseUnitComponent>();
}

void SpawnInstantDefensePlantSystem::ActivateInstantDefensePlantAbility(GameEntity& plant, int32_t targetZ) {
    Position position = Position::FromComponent(plant.Get<PositionComponent>());
    position.Z = targetZ;
    UnitPositionUtils::ChangePositionAndBoundaries(plant, position, context);
    context.Output.Dispatch(SimObjectMovedEventArgs{plant.Id(), position});
    plant.Set<InstantDefenseUnitComponent>(false);
    AbilityResolver::TriggerReactionaryAbilities(context, plant, {.TriggerType = ON_MANUAL_ACTIVATE});
}

LossAversionSystem::LossAversionSystem(GameContext& context)
    : UpdatableSimSystem(context, GoalChecker::ReachedGoalMatcher) {}

void LossAversionSystem::Start(const GameInitMessage& init) {
    auto& lossAversion = context.SetUnique<LossAversionComponent>();
    lossAversion.SetUses(init.GameState().Resources().NumLossAversionsUsed());
    lossAversion.SetOffersSend(lossAversion.Uses());
    lossAversion.SetTriggerTick(-1);
}

void LossAversionSystem::Update(GameEntity& zombie) {
    auto& lossAversion = context.Unique<LossAversionComponent>();
    if (lossAversion.OffersSend() == 0 && GoalChecker::DidReachGoal(context, zombie)) {
        context.SetUniqueMark<WaitingOnInputComponent>(true);
        lossAversion.SetOffersSend(1);
        lossAversion.SetTriggerTick(context.CurrentTick());
        context.Output.Dispatch(PointOfLossEventArgs{zombie.Id()});
    }
    if (lossAversion.TriggerTick() == context.CurrentTick())
        zombie.Add<CantReachGoalComponent>().SetTicksRemaining(1);
}

}  // namespace TallowSimCoreLib::Systems
