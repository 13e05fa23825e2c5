#pragma once

#include <algorithm>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/runtime/Namespaces.h"
#include "simcore/components/PayloadComponent.proto.h"

namespace TallowSimCoreLib::Game::PayloadExtensions {

// Returns one of the numbers that a payload carries for its actions, such as DAMAGE. Returns 0 if the payload
// does not have this number.
inline int32_t GetValue(const PayloadComponent& payload, PayloadValueType type) {
    const auto value = payload.Values().find(type);
    return value != payload.Values().end() ? value->second : 0;
}
inline void SetValue(PayloadComponent& payload, PayloadValueType type, int32_t value) {
    (*payload.MutableValues())[type] = value;
}

inline bool HasAction(const PayloadComponent& payload, PayloadAction::ActionCase action) {
    return std::any_of(payload.Actions().begin(), payload.Actions().end(),
                       [action](const PayloadAction& each) { return each.Action_case() == action; });
}

inline void AddDamageWithoutProcChance(PayloadComponent& payload, int32_t damage) {
    payload.MutableActions()->Add()->MutableDamage();
    SetValue(payload, DAMAGE, damage);
}

}  // namespace TallowSimCoreLib::Game::PayloadExtensions
