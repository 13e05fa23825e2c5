#include "sim/core/combat/DamagePredictor.h"

#include "sim/core/combat/DamageCalculator.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/PredictedDamageComponent.proto.h"

namespace TallowSimCoreLib::Game {

void DamagePredictor::PredictDamage(GameContext& context, GameEntity& payload, InstanceId targetId) {
    GameEntity* target = UnitFinder::FindUnit(context, targetId);
    if (target == nullptr) return;
    auto& predicted = target->GetOrAdd<PredictedDamageComponent>();
    const CalculatedDamage damage = DamageCalculator::CalculateDamage(
        context, *target, payload,
        {.HealthDamage = predicted.DamageAmount(), .ArmorDamage = predicted.ArmorDamageAmount()});
    predicted.SetDamageAmount(predicted.DamageAmount() + damage.HealthDamage);
    predicted.SetArmorDamageAmount(predicted.ArmorDamageAmount() + damage.ArmorDamage);

    auto& share = payload.Add<DamagePredictorComponent>();
    share.SetDamageAmount(damage.HealthDamage);
    share.SetArmorDamageAmount(damage.ArmorDamage);
    share.SetTargetId(targetId);
}

bool DamagePredictor::WillDieFromFutureDamage(const GameEntity& target) {
    const auto* predicted = target.Find<PredictedDamageComponent>();
    return predicted != nullptr &&
           StatCalculator::Calculate(target, HEALTH_STAT) - predicted->DamageAmount() < 1;
}

}  // namespace TallowSimCoreLib::Game
