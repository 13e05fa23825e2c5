#pragma once

#include <string>

#include "client/combat/animation/VisualModifierType.h"
#include "client/combat/presentation/config/PuppetEvent.h"
#include "client/combat/presentation/config/UnitStateColorConfig.h"

namespace Tallow {

// The part of GenericVisualConfig that avatars need. This base class is neutral: no effects, and no colours.
class IGenericVisualConfig {
  public:
    static const IGenericVisualConfig& Null();  // used by avatars outside of a battle

    virtual ~IGenericVisualConfig() = default;

    UnitStateColorConfig DefaultColorConfig = UnitStateColorConfig::NullColorConfig;
    UnitStateColorConfig EffectiveDamagePreviewColorConfig = UnitStateColorConfig::NullColorConfig;
    UnitStateColorConfig IneffectiveDamagePreviewColorConfig = UnitStateColorConfig::NullColorConfig;
    float DamageColorSeconds = 0;
    std::string PromotionMomentVFXId, PlantFoodMomentVFXId, HealVfxId, ArmorAddedVfxId;

    // These three return an empty id if there is no effect.
    virtual std::string FindVFXForVisualModifier(VisualModifierType) const { return {}; }
    virtual std::string FindVfxForStatus(VisualStatusType) const { return {}; }
    virtual std::string GetHealVfxForAbilityId([[maybe_unused]] int32_t abilityId) const { return {}; }
    virtual const UnitStateColorConfig* FindColorConfigForVisualModifier(VisualModifierType) const {
        return nullptr;
    }
};

}  // namespace Tallow
