#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <vector>

namespace PackAssets {

// The samples of one sound of a recipe (content/README.md tells the form), `semitones` higher than it is
// written. Its loudest has the sound's "gain"; it begins and ends in silence, or, if it loops, runs on into
// its beginning.
std::vector<int16_t> Synthesise(const nlohmann::json& sound, double semitones = 0);

// Throws for a member that is none of these.
void CheckMembers(const nlohmann::json& object, std::initializer_list<std::string_view> known);

}  // namespace PackAssets
