#include "sim/core/powerups/PlantFoodSpender.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/AbilityEvaluator.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/combat/UnitHealer.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/economy/Pickups.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/powerups/PacketStrikes.h"
#include "sim/core/runtime/GameMatcher.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/messages/ActivateOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnSunMeterMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// True if plant food is about to start, or if the plant's current primary ability comes from plant food. The
// current ability is the running one or, between two attacks, the first enabled one.
bool IsCurrentlyExecutingPlantFoodAbility(GameEntity& plant) {
    if (plant.Has<DoPlantFoodComponent>()) return true;
    const GameEntity* running = AbilityEvaluator::FindAlreadyAttackingPrimary(plant);
    for (auto [entry, ability] : UnitAbilities(plant))
        if (running ? &ability == running
                    : ability.Has<PrimaryAbiltyComponent>() && ability.Has<EnabledAbilityComponent>())
            return entry.ActionType() == ABILITY_ACTION_TYPE_PLANT_FOOD &&
                   (running || entry.RemainingDuration() > 0);
    return false;
}

TallowSimErrorCode WhyNotToFeed(GameEntity* plant) {
    if (plant == nullptr || plant->Has<ObstacleComponent>() || plant->Has<DeadComponent>())
        return TallowSimErrorCode::InvalidUnitForPlantFood;
    if (IsCurrentlyExecutingPlantFoodAbility(*plant))
        return TallowSimErrorCode::CannotPlantFoodWhilePlantFooding;
    return TallowSimErrorCode::None;
}

void ActivatePlantFood(GameContext& context, GameEntity& plant, bool isFirstStrike = false,
                       int32_t delayInTicks = 0) {
    context.Output.Dispatch(PlantFoodActivatedEventArgs{plant.Id(), isFirstStrike});
    if (context.Parameters.FullHealUnitsOnPlantFood) UnitHealer::ApplyFullHeal(context, plant);
    if (delayInTicks > 0) StatLifecycleUtility::AddPermanentModifier(context, plant, ENEMY_IMMUNITY_STAT, 1);
    for (StatType stun : GameMatcher::StunnedStats)
        StatLifecycleUtility::RemoveStat(context, plant, stun);
    plant.Replace<DoPlantFoodComponent>().SetDelayTicks(delayInTicks);
}

template <class Input>
TallowSimErrorCode PayPlantFoodAndEcho(GameContext& context, const Input& message) {
    const TallowSimErrorCode refusal =
        GameResourcesModel::SpendPlantFood(context, GameResourcesModel::OnePlantFood);
    if (refusal == TallowSimErrorCode::None) context.Output.Dispatch(message);
    return refusal;
}

}  // namespace

TallowSimErrorCode PlantFoodSpender::SpendPlantFood(GameContext& context,
                                                    const SpendPlantFoodMessage& message) {
    GameEntity* plant = UnitFinder::FindPlant(context, message.UnitInstanceId());
    TallowSimErrorCode refusal = WhyNotToFeed(plant);
    if (refusal == TallowSimErrorCode::None) refusal = PayPlantFoodAndEcho(context, message);
    if (refusal == TallowSimErrorCode::None) ActivatePlantFood(context, *plant);
    return refusal;
}

TallowSimErrorCode PlantFoodSpender::SpendPlantFoodOnLoadout(GameContext& context,
                                                             const SpendPlantFoodOnLoadoutMessage& message) {
    if (PacketStrikes::IsSuperCharged(context, message.UnitId()))
        return TallowSimErrorCode::InvalidLoadoutForPlantFood;
    const TallowSimErrorCode refusal = PayPlantFoodAndEcho(context, message);
    if (refusal == TallowSimErrorCode::None)
        PacketStrikes::SetFirstStrikeCharge(context, message.UnitId(), true);
    return refusal;
}

TallowSimErrorCode PlantFoodSpender::SpendPlantFoodOnSunMeter(
    GameContext& context, const SpendPlantFoodOnSunMeterMessage& message) {
    const TallowSimErrorCode refusal = PayPlantFoodAndEcho(context, message);
    if (refusal == TallowSimErrorCode::None)
        GameResourcesModel::AddResource(context, SUN, context.Parameters.SunGeneratedFromPlantFood);
    return refusal;
}

TallowSimErrorCode PlantFoodSpender::ActivatePlantFoodFromBoost(
    GameContext& context, const ActivateOnBoardPlantFoodBoostMessage& message) {
    GameEntity* boost = context.SimObjects.FindSimObject(message.BoostInstanceId());
    if (boost == nullptr || !boost->Has<OnBoardPlantFoodBoostComponent>())
        return TallowSimErrorCode::InvalidInstanceIdForOnBoardBoostActivation;
    GameEntity* plant = UnitFinder::FindPlant(context, message.UnitInstanceId());
    const TallowSimErrorCode refusal = WhyNotToFeed(plant);
    if (refusal != TallowSimErrorCode::None) return refusal;

    Pickups::Destroy(context, *boost);
    ActivatePlantFood(context, *plant);
    context.Output.Dispatch(message);
    return TallowSimErrorCode::None;
}

void PlantFoodSpender::ActivateFirstStrike(GameContext& context, GameEntity& plant, int32_t delayInTicks) {
    ActivatePlantFood(context, plant, true, delayInTicks);
}

void ApplyPlantFoodResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity&,
                                     GameEntity& target) {
    if (WhyNotToFeed(UnitFinder::FindPlant(context, target.Id())) == TallowSimErrorCode::None)
        ActivatePlantFood(context, target);
}

}  // namespace TallowSimCoreLib::Game
