#pragma once

#include <span>

#include "sim/database/DatabaseTables.h"

namespace TallowSimCoreLib::Game {

// A rule for a field of the combat data that battles rely on.
//
// A value that breaks its rule is removed: in a list only the entry, otherwise the whole message that holds
// the field. If that would remove too much, set `Switch` to the field that puts the value to use. Then only
// the `Switch` field is cleared, and the rule is checked only while it is set.
struct FieldRule {
    const char* Field;

    // Gets the message that holds the field, and the value of the field if it is a number. For a list, it is
    // called for each entry, with the entry's value if it is a number, or else with its index.
    bool (*IsSound)(const DatabaseTables&, const google::protobuf::Message& holder, int32_t value);

    const char* Problem;  // the end of the report, after the field and its value
    const char* Switch = nullptr;
};

std::span<const FieldRule> GetFieldRules();

}  // namespace TallowSimCoreLib::Game
