#pragma once

#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <vector>

namespace PackAssets {

// Returns the samples of one sound of a recipe (see content/README.md), `semitones` higher than it is
// written. The loudest sample has the sound's "gain". The sound begins and ends in silence; if it loops, its
// end runs on into its beginning.
std::vector<int16_t> Synthesise(const nlohmann::json& sound, double semitones = 0);

// Throws if the object has a member that is not in `known`.
void CheckMembers(const nlohmann::json& object, std::initializer_list<std::string_view> known);

}  // namespace PackAssets
