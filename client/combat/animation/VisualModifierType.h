#pragma once

namespace Tallow {

// The reasons why a unit may look or move differently. Tints, effects and speed factors use them as keys.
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
    AttackSpeed,
};
inline constexpr int kVisualModifierTypes = static_cast<int>(VisualModifierType::AttackSpeed) + 1;

}  // namespace Tallow
