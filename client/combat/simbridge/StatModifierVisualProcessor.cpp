#include "client/combat/simbridge/StatModifierVisualProcessor.h"

#include "client/combat/presentation/puppets/UnitPuppet.h"

namespace Tallow::StatModifierVisualProcessor {

namespace {

struct StatChange {
    UnitPuppet& unit;
    Change change;
    int32_t base, current;

    bool Begins() const { return change != Change::Removed && base != current; }
    bool Ends() const { return change == Change::Removed && base == current; }
};

template <VisualModifierType Type>
void Look(const StatChange& stat) {
    IUnitPuppetAvatarView& avatar = stat.unit.UnitAvatar();
    if (stat.Ends()) avatar.RemoveGenericVisualModifier(Type);
    if (!stat.Begins()) return;
    if (stat.change == Change::Initialized)
        avatar.InitializeGenericVisualModifier(Type);
    else
        avatar.AddGenericVisualModifier(Type);
}

template <VisualModifierType Type>
void LookAndStandStill(const StatChange& stat) {
    Look<Type>(stat);
    if (stat.Begins()) stat.unit.UnitAvatar().AddSpeedModifier(0, Type);
    if (stat.Ends()) stat.unit.UnitAvatar().RemoveSpeedModifier(Type);
}

void Stealth(const StatChange& stat) {
    IUnitPuppetAvatarView& avatar = stat.unit.UnitAvatar();
    if (!avatar.ShouldShowStealthVfx()) return;
    if (stat.Begins()) avatar.AddGenericVisualModifier(VisualModifierType::Stealth);
    if (stat.Ends()) avatar.RemoveGenericVisualModifier(VisualModifierType::Stealth);
}

template <BuffableStatModifierController UnitPuppet::* Controller>
void Buff(const StatChange& stat) {
    (stat.unit.*Controller).HandleModifiersChanged(stat.base, stat.current);
}

template <VisualModifierType Type>
void Speed(const StatChange& stat) {
    if (stat.Ends())
        stat.unit.UnitAvatar().RemoveSpeedModifier(Type);
    else
        stat.unit.UnitAvatar().AddSpeedModifier(static_cast<float>(stat.current) / 100, Type);
}

void Size(const StatChange& stat) {
    stat.unit.UnitAvatar().SetScale(static_cast<float>(stat.current + 100) / 100);
}

void MaxHealth(const StatChange& stat) { stat.unit.UpdateMaxHealth(stat.current); }

constexpr struct {
    StatType stat;
    void (*show)(const StatChange&);
} kVisualProcessors[] = {
    {CHILL_PERCENT_STAT, Look<VisualModifierType::Chill>},
    {FREEZE_STAT, LookAndStandStill<VisualModifierType::Freeze>},
    {STUN_STAT, LookAndStandStill<VisualModifierType::Stun>},
    {BUTTER_STAT, LookAndStandStill<VisualModifierType::Butter>},
    {SNOTTED_STAT, LookAndStandStill<VisualModifierType::Snot>},
    {STEALTH_STAT, Stealth},
    {SPEED_PERCENT_STAT, Buff<&UnitPuppet::SpeedModifierController>},
    {DAMAGE_STAT, Buff<&UnitPuppet::DamageModifierController>},
    {PERCENT_DAMAGE_RESISTANCE, Buff<&UnitPuppet::DamageResistanceController>},
    {MOVEMENT_SPEED_RAW_STAT, Speed<VisualModifierType::UnitSpeed>},
    {ATTACK_SPEED_RAW_STAT, Speed<VisualModifierType::AttackSpeed>},
    {SIZE_PERCENT_STAT, Size},
    {MAX_HEALTH_STAT, MaxHealth},
};

}  // namespace

void Show(UnitPuppet& unit, StatType stat, Change change, int32_t baseValue, int32_t currentValue) {
    for (const auto& row : kVisualProcessors)
        if (row.stat == stat) row.show({unit, change, baseValue, currentValue});
}

}  // namespace Tallow::StatModifierVisualProcessor
