/*
 * Turns an enum number into a short PascalCase name: looks it up in the descriptor, cuts the
 * enum's own name off the front and recases the words that remain.
 */
#include "sim/logging/EnumText.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <cctype>
#include <string_view>

namespace TallowSimCoreLib::Game {

namespace {

bool IsLower(unsigned char c) { return std::islower(c); }

// Returns the name without the prefix. Ignores underscores and letter case: DIRECTION_TYPE_LEFT begins with
// DirectionType.
std::string_view WithoutPrefix(std::string_view name, std::string_view prefix) {
    std::string_view rest = name;
    for (unsigned char expected : prefix) {
        while (rest.starts_with('_'))
            rest.remove_prefix(1);
        // One mismatch gives back the whole name: HEALTH_STAT against the prefix StatType fails at
        // the first letter.
        if (rest.empty() || std::tolower(static_cast<unsigned char>(rest[0])) != std::tolower(expected))
            return name;
        rest.remove_prefix(1);
    }
    while (rest.starts_with('_'))
        rest.remove_prefix(1);
    // A value named just like its enum would end up blank, so it keeps its full name.
    return rest.empty() ? name : rest;
}

}  // namespace

std::string EnumText(const google::protobuf::EnumDescriptor& type, int value) {
    const google::protobuf::EnumValueDescriptor* found = type.FindValueByNumber(value);
    if (found == nullptr) return std::to_string(value);

    const std::string_view name = WithoutPrefix(found->name(), type.name());
    // A single lower-case letter marks PascalCase, whose inner capitals must survive.
    const bool isPascalCase = std::any_of(name.begin(), name.end(), IsLower);
    std::string text;
    bool startsWord = true;
    for (unsigned char c : name) {
        if (c != '_') text += startsWord ? std::toupper(c) : isPascalCase ? c : std::tolower(c);
        // Digits end a word as well, so a letter after one becomes a capital.
        startsWord = !std::isalpha(c);
    }
    return text;
}

}  // namespace TallowSimCoreLib::Game
