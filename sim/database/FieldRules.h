#pragma once

#include <span>

#include "sim/database/DatabaseTables.h"

namespace TallowSimCoreLib::Game {

// A rule for the values of one field in the combat data. Battles rely on these rules. If a value breaks the
// rule, the message that contains the field is removed or, if the field is a list, only the faulty entry.
//
// With a `Switch`, the rule counts only if the field that `Switch` names is set, and a broken rule clears
// only that field. For example, a battle with a wrong LawnMowerUnitId loses its LawnMowerCharges, and then
// ignores the wrong id.
struct FieldRule {
    const char* Field;

    // Returns false if the value breaks the rule. `holder` is the message with the field, and `value` is the
    // field's value if it is a number. If the field is a list, each entry is checked: `value` is then the
    // entry if it is a number, otherwise its index.
    bool (*IsSound)(const DatabaseTables&, const google::protobuf::Message& holder, int32_t value);

    const char* Problem;  // what the report says after the field and its value: "is not the id of a unit"
    const char* Switch = nullptr;
};

std::span<const FieldRule> GetFieldRules();

}  // namespace TallowSimCoreLib::Game
