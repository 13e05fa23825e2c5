#pragma once

#include <span>

#include "sim/database/DatabaseTables.h"

namespace TallowSimCoreLib::Game {

// A rule for a field of the combat data that battles rely on.
//
// If a value breaks its rule, the message that holds the field is removed, or only the entry if the field is
// a list. If that would remove too much, `Switch` names another field of the message, without which the value
// is not used. Then only that field is cleared. For example, a battle whose LawnMowerUnitId is wrong only
// loses its LawnMowerCharges. If the field in `Switch` is not set, the rule is not checked.
struct FieldRule {
    const char* Field;

    // Returns false if the value breaks the rule. `holder` is the message with the field, and `value` is the
    // field's value if it is a number. If the field is a list, each entry is checked: `value` is then the
    // entry if it is a number, otherwise its index.
    bool (*IsSound)(const DatabaseTables&, const google::protobuf::Message& holder, int32_t value);

    const char* Problem;  // the end of the report, after the field and its value
    const char* Switch = nullptr;
};

std::span<const FieldRule> GetFieldRules();

}  // namespace TallowSimCoreLib::Game
