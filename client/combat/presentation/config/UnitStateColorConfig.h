#pragma once

#include "client/combat/definition/SimTypes.h"
#include "engine/fields/FieldList.h"
#include "engine/math/Color.h"
#include "sim/core/values/DamageTypeMatchup.h"

namespace Tallow {

// Changes a base colour: adds ColorAdd * ColorAddMultiplier to it or, if MultiplyColors is true, multiplies
// it by that product. The result is not clamped.
struct UnitColorMultiplierConfig {
    Engine::Color ColorAdd;
    int32_t ColorAddMultiplier = 1;
    bool MultiplyColors = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_colorAdd", &T::ColorAdd)("_colorAddMultiplier", &T::ColorAddMultiplier);
        f("_multiplyColors", &T::MultiplyColors);
    }

    Engine::Color GetColor(Engine::Color base) const;
};

// The colours of a unit in one state, such as chilled: at rest, and while it blinks from a hit.
struct UnitStateColorConfig {
    static const UnitStateColorConfig NullColorConfig;

    Engine::Color ColorBase = Engine::kClear;
    UnitColorMultiplierConfig Default, NeutralDamageBlink, EffectiveDamageBlink, IneffectiveDamageBlink;
    int32_t Priority = 0;  // the state with the highest priority is shown

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_colorBase", &T::ColorBase)("_default", &T::Default)("_priority", &T::Priority);
        f("_neutralDamageBlink", &T::NeutralDamageBlink)("_effectiveDamageBlink", &T::EffectiveDamageBlink);
        f("_ineffectiveDamageBlink", &T::IneffectiveDamageBlink);
    }

    Engine::Color GetBaseColor() const { return Default.GetColor(ColorBase); }
    Engine::Color GetDamageBlinkColor(Sim::DamageTypeMatchup matchup) const;
};

}  // namespace Tallow
