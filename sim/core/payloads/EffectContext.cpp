#include "sim/core/payloads/EffectContext.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

// Returns Base for a value that is not scaled. Otherwise, returns the entry for the unit's level from the
// unit's table. For a level beyond the table, returns the first entry. Health and damage take the last entry
// instead (UnitDefinitionExtensions::GetStatValue).
int32_t EffectContext::Calculate(const ScalableValue& value) const {
    if (!value.IsScaled()) return value.Base();

    const auto table = _unitDefinition.CustomData().find(value.ValueKey());
    if (table == _unitDefinition.CustomData().end() || table->second.Values().empty()) return 0;
    const auto& values = table->second.Values();
    const int32_t level = GetLevelToScaleBy(value.ScaledBy());
    return values[level >= 1 && level <= values.size() ? level - 1 : 0];
}

int32_t EffectContext::Calculate(const EffectValue& value) const {
    const int32_t level = GetLevelToScaleBy(value.ScaledBy());
    const bool isListed = level >= 1 && level <= value.Scalars().size();
    return value.Base() + (isListed ? value.Scalars()[level - 1] : 0);
}

int32_t EffectContext::GetLevelToScaleBy(ScaledByType levelType) const {
    switch (levelType) {
        case UNIT_LEVEL:
            return _entity.Get<LevelsComponent>().UnitLevel();
        case PROMOTION_LEVEL:
            return _entity.Get<LevelsComponent>().PromotionLevel();
        case PLANT_FOOD_LEVEL:
            return _entity.Get<LevelsComponent>().PlantFoodLevel();
        default:
            return 1;
    }
}

int32_t EffectContext::GetUnitHealthPercent() const {
    return MathUtil::GetPercent(StatCalculator::Calculate(_entity, HEALTH_STAT),
                                StatCalculator::Calculate(_entity, MAX_HEALTH_STAT));
}

int32_t EffectContext::GetUnitArmorPercent() const {
    const auto* armor = _entity.Find<ArmorComponent>();
    if (armor == nullptr) return 0;
    return MathUtil::GetPercent(armor->Stacks()[0].CurrentArmor(), armor->Stacks()[0].TotalArmor());
}

int32_t EffectContext::GetAbilityChargesLeft(int32_t abilityId) const {
    for (const GameEntity* ability : _entity.AbilityEntities) {
        const auto* charges = ability->Find<AbilityChargesComponent>();
        if (charges != nullptr && ability->Get<AbilityComponent>().AbilityId() == abilityId)
            return charges->ChargesRemaining();
    }
    return 0;
}

int32_t EffectContext::GetUnitOrbitingProjectileCount() const {
    const auto* body = _entity.Find<OrbitingParentBodyComponent>();
    return body != nullptr ? body->OrbiterIds().size() : 0;
}

}  // namespace TallowSimCoreLib::Game
