#pragma once

#include <filesystem>
#include <stdexcept>

#include "combat/schemas/shared/CombatDatabase.proto.h"

namespace TallowSimCoreLib::Game::AuthoredData {

// Tells every mistake, one a line: the file, then the field.
class Mistakes : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Puts a database together from a folder of JSON files, and checks it. A file's place in the folder is the
// place of its content in CombatDatabase: GlobalParameters.json, units/Burrbow.json,
// wavedatabase/battles/FirstWatch.json. For a list, a file holds one record or several.
CombatDatabase Read(const std::filesystem::path& folder, const std::string& language = "en");

// The same of the game's whole content: of combat/ by the places of files, and of units/ and levels/, where each has
// a folder with all that is its own, by their names (content/README.md).
CombatDatabase ReadContent(const std::filesystem::path& content, const std::string& language = "en");

}  // namespace TallowSimCoreLib::Game::AuthoredData
