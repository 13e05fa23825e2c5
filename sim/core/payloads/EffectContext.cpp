#include "sim/core/payloads/EffectContext.h"

#include "combat/schemas/shared/UnitDefinition.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

// Unlike health and damage, a level beyond the table takes its first value.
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

}  // namespace TallowSimCoreLib::Game
