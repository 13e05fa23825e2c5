#pragma once

#include <span>

#include "sim/database/DatabaseTables.h"

namespace TallowSimCoreLib::Game {

// What battles take for granted about a field of the combat data.
//
// Whatever breaks a rule is left out: an entry of a list, otherwise the message that holds the field. Where
// that would take too much, `Switch` names the field that makes the value count; it is cleared instead, and
// while it is clear the rule does not apply.
struct FieldRule {
    const char* Field;

    // Gets the message that holds the field and the field's number; of a list every number, or the place of
    // every message.
    bool (*IsSound)(const DatabaseTables&, const google::protobuf::Message& holder, int32_t value);

    const char* Problem;  // follows the field and its number in the report
    const char* Switch = nullptr;
};

std::span<const FieldRule> GetFieldRules();

}  // namespace TallowSimCoreLib::Game
