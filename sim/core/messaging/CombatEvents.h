#pragma once

// Events about damage, healing, armor, stats and tags. SourceId is the unit that has caused the event or,
// after the impact of a projectile, that projectile.

#include <cstdint>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/values/DamageTypeMatchup.h"
#include "sim/core/values/StatValue.h"

namespace TallowSimCoreLib::Messaging {

struct ArmorAddedEventArgs {
    int32_t ArmorAmount;  // the armor of each added stack
    InstanceId UnitInstanceId;
    StatValue CombinedArmor;
};

struct ArmorDamagedEventArgs {
    InstanceId SourceId;
    InstanceId PayloadId;
    InstanceId TargetId;
    int32_t ArmorDamageAmount;
    StatValue TopStack;  // the stack that took the hit
    StatValue CombinedArmor;
    int32_t RawDamageAmount;
    Game::DamageTypeMatchup DamageTypeMatchup;
};

struct ArmorStackRemovedEventArgs {
    InstanceId TargetId;
    StatValue CombinedArmor;
};

struct UnitArmorHealedEventArgs {
    InstanceId SourceId;
    InstanceId PayloadId;
    InstanceId TargetId;
    int32_t ArmorHealingAmount;
    StatValue TopStack;
    StatValue CombinedArmor;
    int32_t SourceAbilityId;

    bool HasSourceAbilityId() const { return SourceAbilityId > 0; }
};

struct UnitDamagedEventArgs {
    InstanceId SourceId;
    InstanceId PayloadId;
    InstanceId TargetId;
    int32_t DamageAmount;  // the health actually taken
    int32_t AbsoluteHealth;
    int32_t RawDamageAmount;
    Game::DamageTypeMatchup DamageTypeMatchup;
};

struct UnitHealedEventArgs {
    int32_t SourceAbilityId;  // -1 for a full heal, which comes from no ability
    InstanceId TargetId;
    int32_t HealAmount;
    int32_t AbsoluteHealth;

    bool HasSourceAbilityId() const { return SourceAbilityId > 0; }
};

struct DamageTypeAttackNegatedEventArgs {
    InstanceId SourceId;
    InstanceId TargetId;
};

struct AddedModifierEventArgs {
    StatType Stat;
    int32_t BaseStatValue;  // without modifiers
    int32_t NewStatValue;   // with all modifiers
    Game::InstanceId InstanceId;

    int32_t StatDiffValue() const { return NewStatValue - BaseStatValue; }
};

struct RemovedModifierEventArgs {
    StatType Stat;
    int32_t NewStatValue;
    int32_t BaseStatValue;
    Game::InstanceId InstanceId;

    int32_t StatDiffValue() const { return NewStatValue - BaseStatValue; }
};

struct RemovedStatEventArgs {
    StatType Stat;
    Game::InstanceId InstanceId;
};

struct AddedTagEventArgs {
    Game::InstanceId InstanceId;
    int32_t Tag;
};

struct RemovedTagEventArgs {
    Game::InstanceId InstanceId;
    int32_t Tag;
};

}  // namespace TallowSimCoreLib::Messaging
