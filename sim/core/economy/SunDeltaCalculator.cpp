/*
 * Works out the sun that an effect gives, either from its own delta or from the charges that one
 * of the unit's abilities has used.
 */
#include "sim/core/economy/SunDeltaCalculator.h"

#include "simcore/components/AbilitiesComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

const AbilityChargesComponent* FindChargesOfAbility(const GameEntity& unit, int32_t abilityId) {
    for (const GameEntity* ability : unit.AbilityEntities)
        if (ability->Get<AbilityComponent>().AbilityId() == abilityId)
            return ability->Find<AbilityChargesComponent>();
    return nullptr;
}

}  // namespace

int32_t SunDeltaCalculator::CalculateSunDelta(const AbilityEffect::ModifySunEffect& effect,
                                              const EffectContext& effectContext) {
    const AbilityChargesComponent* charges =
        FindChargesOfAbility(effectContext.UnitEntity(), effect.AbilityId());
    // Without charges to count, the fixed delta applies even if the effect asks for charges.
    if (!effect.UseAbilityChargesUsedAsDelta() || charges == nullptr)
        return effectContext.Calculate(effect.Delta());
    // With a modifier of 25, 3 charges in total and 1 remaining, this gives 25 * 2 = 50.
    return effect.ValueModifier() * (charges->TotalCharges() - charges->ChargesRemaining());
}

}  // namespace TallowSimCoreLib::Game
