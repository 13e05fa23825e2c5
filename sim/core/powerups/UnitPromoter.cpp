#include "sim/core/powerups/UnitPromoter.h"

#include <vector>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/combat/UnitHealer.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/powerups/PacketStrikes.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/SimSystemGroup.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/messages/PromoteUnitMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnSunMeterMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

bool CanBePromoted(const GameEntity* entity) {
    return entity != nullptr && entity->Has<UnitComponent>() && !entity->Has<PromotedComponent>();
}

void PromoteOne(GameContext& context, GameEntity& unit) {
    if (context.Parameters.FullHealUnitsOnPromotion) UnitHealer::ApplyFullHeal(context, unit);
    AbilityApplier::ApplyPromotionAbilities(context, unit);
    unit.Set<PromotedComponent>();
}

std::vector<GameEntity*> FindPromotableUnits(GameContext& context, GameEntity& chosen) {
    if (context.Parameters.PromoteIndividualUnits) return {&chosen};
    std::vector<GameEntity*> plants;
    for (GameEntity& plant : UnitFinder::GetPlants(context))
        if (plant.Definition == chosen.Definition && CanBePromoted(&plant)) plants.push_back(&plant);
    return plants;
}

template <class Input>
TallowSimErrorCode PayPromotionAndEcho(GameContext& context, const Input& message) {
    const TallowSimErrorCode refusal = GameResourcesModel::SpendPromotionUse(context);
    if (refusal == TallowSimErrorCode::None) context.Output.Dispatch(message);
    return refusal;
}

}  // namespace

TallowSimErrorCode UnitPromoter::Promote(GameContext& context, const PromoteUnitMessage& message) {
    GameEntity* chosen = context.SimObjects.FindSimObject(message.InstanceId());
    if (!CanBePromoted(chosen)) return TallowSimErrorCode::InvalidSimObjectForPromoting;
    const TallowSimErrorCode refusal = PayPromotionAndEcho(context, message);
    if (refusal != TallowSimErrorCode::None) return refusal;

    UnitsPromotedEventArgs promoted;
    for (GameEntity* unit : FindPromotableUnits(context, *chosen)) {
        PromoteOne(context, *unit);
        promoted.PromotedUnitInstanceIds.push_back(unit->Id());
    }
    context.PromotionSystems.Update();
    context.Output.Dispatch(promoted);
    return TallowSimErrorCode::None;
}

void UnitPromoter::PromoteFromTacoStrike(GameContext& context, GameEntity& plant) {
    if (!CanBePromoted(&plant)) return;
    const InstanceId id = plant.Id();
    PromoteOne(context, plant);
    context.PromotionSystems.Update();
    context.Output.Dispatch(UnitPromotedByTacoChargeEventArgs{id});
    context.Output.Dispatch(UnitsPromotedEventArgs{{id}});
}

void PromoteUnitResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity&,
                                  GameEntity& target) {
    if (!CanBePromoted(&target)) return;
    PromoteOne(context, target);
    context.Output.Dispatch(UnitPromotedByAbilityEventArgs{target.Id()});
    context.Output.Dispatch(UnitsPromotedEventArgs{{target.Id()}});
}

TallowSimErrorCode PromotionUsesSpender::SpendPromotionOnSunMeter(
    GameContext& context, const SpendPromotionUseOnSunMeterMessage& message) {
    const TallowSimErrorCode refusal = PayPromotionAndEcho(context, message);
    if (refusal == TallowSimErrorCode::None)
        GameResourcesModel::AddResource(context, SUN, context.Parameters.SunGeneratedFromPromotionUse);
    return refusal;
}

TallowSimErrorCode PromotionUsesSpender::SpendPromotionUseOnLoadout(
    GameContext& context, const SpendPromotionUseOnLoadoutMessage& message) {
    if (PacketStrikes::IsTacoCharged(context, message.UnitId()))
        return TallowSimErrorCode::InvalidLoadoutForPromotionUse;
    const TallowSimErrorCode refusal = PayPromotionAndEcho(context, message);
    if (refusal == TallowSimErrorCode::None)
        PacketStrikes::SetTacoStrikeCharge(context, message.UnitId(), true);
    return refusal;
}

}  // namespace TallowSimCoreLib::Game
