#pragma once

#include <algorithm>
#include <set>

#include "client/combat/animation/VisualModifierType.h"
#include "client/combat/presentation/Names.h"
#include "engine/fields/Assets.h"

namespace Tallow {

// For each state of a unit, such as stunned, the offset at which the state's effect is attached.
struct VfxOffsetConfig {
    Vector3 Stun, Butter, Snot, Promoted, Stealth, PromotionMoment;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_stunVfxOffset", &T::Stun)("_butterVfxOffset", &T::Butter)("_snotVfxOffset", &T::Snot);
        f("_promotedVfxOffset", &T::Promoted)("_stealthVfxOffset", &T::Stealth);
        f("_promotionMomentVfxOffset", &T::PromotionMoment);
    }

    Vector3 GetVfxOffset(VisualModifierType type) const {
        switch (type) {
            case VisualModifierType::Stun:
                return Stun;
            case VisualModifierType::Butter:
                return Butter;
            case VisualModifierType::Snot:
                return Snot;
            case VisualModifierType::Promoted:
                return Promoted;
            case VisualModifierType::Stealth:
                return Stealth;
            case VisualModifierType::PromotionMoment:
                return PromotionMoment;
            default:
                return {};
        }
    }
};

// The effect with which a unit appears when an ability spawns it.
struct SpawnAbilityVfxConfig {
    Engine::AssetAddress Vfx;
    std::vector<int32_t> ExcludedAbilityIds;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_vfx", &T::Vfx)("_excludedAbilityIds", &T::ExcludedAbilityIds);
    }

    std::string VfxIdFor(int32_t abilityId) const {
        return std::ranges::count(ExcludedAbilityIds, abilityId) > 0 ? "" : Vfx.value;
    }
    void AddResourceIdsTo(std::set<std::string>& resourceIds) const {
        if (!Vfx.value.empty()) resourceIds.insert(Vfx.value);
    }
};

}  // namespace Tallow
