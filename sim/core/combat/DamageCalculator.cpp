#include "sim/core/combat/DamageCalculator.h"

#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/LevelDifferentialCalculator.h"
#include "sim/core/combat/ResistanceStatTagRequirementExtensions.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/ResistanceStatTagRequirementComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

int32_t CalculateResistance(const GameEntity& target, const GameEntity& payload, StatType resistance) {
    const auto* requirement =
        ResistanceStatTagRequirementExtensions::GetResistanceTagsEntry(target, resistance);
    const auto* tags = payload.Find<UnitTagsComponent>();
    if (requirement != nullptr && tags != nullptr &&
        !TagsUtility::HasAnyTags(requirement->Tags(), tags->Tags()))
        return 0;
    return StatCalculator::Calculate(target, resistance);
}

// Returns the damage that is left after the target's resistances. A flat resistance leaves at least 1 damage.
// Only a percentage can stop all damage.
int32_t CalculateDamageAfterResistance(const GameEntity& target, const GameEntity& payload, int32_t damage,
                                       StatType percentResistance, StatType flatResistance) {
    const int32_t percentLeft = 100 - CalculateResistance(target, payload, percentResistance);
    const int32_t damageLeft = MathUtil::ZeroClampedMultiplyByIntPercent(damage, percentLeft);
    if (damageLeft == 0) return 0;
    return std::max(damageLeft - CalculateResistance(target, payload, flatResistance), 1);
}

int32_t CalculateHealthDamageAfterResistance(const GameEntity& target, const GameEntity& payload,
                                             int32_t damage, int32_t previousHealthDamage) {
    const int32_t healthLeft = StatCalculator::Calculate(target, HEALTH_STAT) - previousHealthDamage;
    return std::min(healthLeft,
                    CalculateDamageAfterResistance(target, payload, damage, PERCENT_DAMAGE_RESISTANCE,
                                                   FLAT_DAMAGE_RESISTANCE));
}

int32_t CalculateArmorDamageAfterResistance(const GameEntity& target, const GameEntity& payload,
                                            int32_t damage) {
    return CalculateDamageAfterResistance(target, payload, damage, PERCENT_ARMOR_DAMAGE_RESISTANCE,
                                          FLAT_ARMOR_DAMAGE_RESISTANCE);
}

// True if the target still has armor after `previousArmorDamage`.
bool HasArmor(const GameEntity& target, int32_t previousArmorDamage) {
    return target.Has<ArmorComponent>() &&
           (previousArmorDamage == 0 ||
            previousArmorDamage < ArmorExtensions::CalculateCombinedValue(target).Current);
}

// Returns the armor that the topmost unbroken stack has left after `previousArmorDamage`.
int32_t CalculateCurrentStack(const ArmorComponent& armor, int32_t previousArmorDamage) {
    int index = 0;
    int32_t armorLeft = armor.Stacks()[index].CurrentArmor();
    while (previousArmorDamage > 0) {
        const int32_t taken = std::min(armorLeft, previousArmorDamage);
        armorLeft -= taken;
        previousArmorDamage -= taken;
        if (armorLeft <= 0) armorLeft = armor.Stacks()[++index].CurrentArmor();
    }
    return armorLeft;
}

CalculatedDamage CalculateDamageWithArmor(const GameEntity& target, const GameEntity& payload,
                                          DamageTypeCalculationResult base, int32_t bonusArmorDamage,
                                          const CalculatedDamage& previous) {
    const auto& armor = target.Get<ArmorComponent>();
    const int32_t damage = CalculateArmorDamageAfterResistance(target, payload, base.Value);
    if (armor.StopsDamage() && !payload.Has<ArmorPiercingPayloadComponent>()) {
        const int32_t armorLeft = CalculateCurrentStack(armor, previous.ArmorDamage);
        return {.ArmorDamage = std::min(armorLeft, damage + bonusArmorDamage), .BaseDamage = base};
    }

    // The bonus damage hits the armor first. Only the armor that is left after the bonus damage can stop the
    // normal damage.
    const int32_t armorLeft = ArmorExtensions::CalculateCombinedValue(armor).Current - previous.ArmorDamage;
    const int32_t overflow = std::max(damage - std::max(armorLeft - bonusArmorDamage, 0), 0);
    return {.HealthDamage =
                CalculateHealthDamageAfterResistance(target, payload, overflow, previous.HealthDamage),
            .ArmorDamage = std::min(armorLeft, damage + bonusArmorDamage),
            .BaseDamage = base};
}

}  // namespace

DamageTypeCalculationResult DamageCalculator::GetBaseDamage(GameContext& context, const GameEntity& target,
                                                            const GameEntity& payload,
                                                            PayloadValueType type) {
    const int32_t value = LevelDifferentialCalculator::CalculateWithDamageResistance(
        context, PayloadExtensions::GetValue(payload.Get<PayloadComponent>(), type), payload, target);
    return DamageTypeModifierCalculator::CalculateValue(context, value, payload, target);
}

CalculatedDamage DamageCalculator::CalculateDamage(GameContext& context, const GameEntity& target,
                                                   const GameEntity& payload,
                                                   const CalculatedDamage& previousPredictedDamage) {
    const DamageTypeCalculationResult base = GetBaseDamage(context, target, payload, DAMAGE);
    if (!HasArmor(target, previousPredictedDamage.ArmorDamage))
        return CalculateHealthDamage(target, payload, base, previousPredictedDamage.HealthDamage);

    const DamageTypeCalculationResult bonus = GetBaseDamage(context, target, payload, BONUS_ARMOR_DAMAGE);
    return CalculateDamageWithArmor(target, payload, base, bonus.Value, previousPredictedDamage);
}

CalculatedDamage DamageCalculator::CalculateHealthDamage(const GameEntity& target, const GameEntity& payload,
                                                         DamageTypeCalculationResult baseDamage,
                                                         int32_t previousPredictedHealthDamage) {
    return {.HealthDamage = CalculateHealthDamageAfterResistance(target, payload, baseDamage.Value,
                                                                 previousPredictedHealthDamage),
            .BaseDamage = baseDamage};
}

}  // namespace TallowSimCoreLib::Game
