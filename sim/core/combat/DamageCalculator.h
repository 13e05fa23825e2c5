#pragma once

#include "sim/core/combat/DamageTypeModifierCalculator.h"

enum PayloadValueType : int;

namespace TallowSimCoreLib::Game {

struct CalculatedDamage {
    int32_t HealthDamage = 0, ArmorDamage = 0;
    DamageTypeCalculationResult BaseDamage = {};  // before armor and resistances

    constexpr bool operator==(const CalculatedDamage&) const = default;
};

// Calculates the damage that a payload deals to the health and armor of a target. These functions change
// nothing.
//
// The damage is modified by the difference in levels, then by the damage types, and then by the target's
// resistances. Armor and health have separate resistances. Damage that gets through the armor is reduced by
// the resistances of both.
namespace DamageCalculator {

// Returns the payload's value of this type, such as its DAMAGE. The value is modified by levels and damage
// types, but not yet by armor and resistances.
DamageTypeCalculationResult GetBaseDamage(GameContext& context, const GameEntity& target,
                                          const GameEntity& payload, PayloadValueType type);

// Calculates the damage to the target's armor and health together. previousPredictedDamage is the damage of
// earlier payloads that are still on their way to the target.
CalculatedDamage CalculateDamage(GameContext& context, const GameEntity& target, const GameEntity& payload,
                                 const CalculatedDamage& previousPredictedDamage = {});

// Calculates the damage as if the target had no armor.
CalculatedDamage CalculateHealthDamage(const GameEntity& target, const GameEntity& payload,
                                       DamageTypeCalculationResult baseDamage,
                                       int32_t previousPredictedHealthDamage = 0);

}  // namespace DamageCalculator

}  // namespace TallowSimCoreLib::Game
