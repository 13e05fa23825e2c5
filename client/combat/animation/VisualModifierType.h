#pragma once

namespace Tallow {

// Why a unit looks or moves otherwise than usual: the key of a tint, an effect or a factor of speed.
enum class VisualModifierType {
    Chill,
    Freeze,
    Stun,
    Butter,
    Knockedback,
    Promoted,
    SpeedUp,
    SpeedDown,
    DamageUp,
    DamageDown,
    EnemyImmunity,
    UnitSpeed,
    Pulled,
    Bounce,
    Covered,
    DynamicAbilityAnimationScale,
    CrossedFinishLine,
    Snot,
    DamageResistanceUp,
    DamageResistanceDown,
    Stealth,
    PromotionMoment,
    BoostDropper,
    TerrainEffect,
};
inline constexpr int kVisualModifierTypes = static_cast<int>(VisualModifierType::TerrainEffect) + 1;

}  // namespace Tallow
