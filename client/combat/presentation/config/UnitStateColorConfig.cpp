#include "client/combat/presentation/config/UnitStateColorConfig.h"

namespace Tallow {

const UnitStateColorConfig UnitStateColorConfig::NullColorConfig = [] {
    UnitStateColorConfig config;
    config.Priority = -1;
    return config;
}();

Engine::Color UnitColorMultiplierConfig::GetColor(Engine::Color base) const {
    const float times = static_cast<float>(ColorAddMultiplier);
    const Engine::Color color = ColorAdd * Engine::Color{times, times, times, times};
    if (MultiplyColors) return base * color;
    return {base.r + color.r, base.g + color.g, base.b + color.b, base.a + color.a};
}

Engine::Color UnitStateColorConfig::GetDamageBlinkColor(Sim::DamageTypeMatchup matchup) const {
    if (matchup == Sim::DamageTypeMatchup::Effective) return EffectiveDamageBlink.GetColor(ColorBase);
    if (matchup == Sim::DamageTypeMatchup::Ineffective) return IneffectiveDamageBlink.GetColor(ColorBase);
    return NeutralDamageBlink.GetColor(ColorBase);
}

}  // namespace Tallow
