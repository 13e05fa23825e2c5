#pragma once

#include <filesystem>
#include <string>

#include "combat/schemas/shared/CombatDatabase.proto.h"

namespace TallowSimCoreLib::Game::AuthoredData {

// Builds a database from a folder of JSON files and checks it. The path of a file in the folder names the
// field of CombatDatabase that the file fills: GlobalParameters.json, units/Burrbow.json,
// wavedatabase/battles/FirstWatch.json. For a list, a file holds one record or several. If there are
// mistakes, throws a std::runtime_error that lists them, one per line, with the file and the field.
CombatDatabase Read(const std::filesystem::path& folder, const std::string& language = "en");

// Builds the database from the game's content folder (see content/README.md). The files in combat/ are named
// after the fields that they fill. In units/ and levels/, each unit and each level has a folder of its own,
// where unit.json, abilities.json and battle.json hold its records.
CombatDatabase ReadContent(const std::filesystem::path& content, const std::string& language = "en");

}  // namespace TallowSimCoreLib::Game::AuthoredData
