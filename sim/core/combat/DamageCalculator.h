#pragma once

#include "sim/core/combat/DamageTypeModifierCalculator.h"

enum PayloadValueType : int;

namespace TallowSimCoreLib::Game {

struct CalculatedDamage {
    int32_t HealthDamage = 0, ArmorDamage = 0;
    DamageTypeCalculationResult BaseDamage = {};  // before armor and resistances

    constexpr bool operator==(const CalculatedDamage&) const = default;
};

// What a payload does to the health and armor of a target. Nothing is changed here.
//
// The damage goes through the difference of levels, the damage types, and then the target's resistances:
// those of its armor, and for what passes the armor those of its health.
namespace DamageCalculator {

// One of the payload's damage values, before armor and resistances.
DamageTypeCalculationResult GetBaseDamage(GameContext& context, const GameEntity& target,
                                          const GameEntity& payload, PayloadValueType type);

// Takes off what earlier payloads on their way to the target are going to do.
CalculatedDamage CalculateDamage(GameContext& context, const GameEntity& target, const GameEntity& payload,
                                 const CalculatedDamage& previousPredictedDamage = {});

// As if the target had no armor.
CalculatedDamage CalculateHealthDamage(const GameEntity& target, const GameEntity& payload,
                                       DamageTypeCalculationResult baseDamage,
                                       int32_t previousPredictedHealthDamage = 0);

}  // namespace DamageCalculator

}  // namespace TallowSimCoreLib::Game
