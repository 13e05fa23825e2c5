#pragma once

#include <memory>

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "sim/database/CombatData.h"

namespace TallowSimCoreLib::Game {

// Parses a database from JSON. Throws if the JSON is invalid.
CombatDatabase MakeDatabase(const std::string& json);

// A tiny database that battles can be played with. It has the zombie 1, the ability 10 and the target pattern
// 30, all with default values.
CombatDatabase MakeSoundDatabase();

// A small authored database with the battles 1 and 2. Unlike the game's own data, it is never rebalanced, so
// tests can compare hashes of its battles.
inline constexpr const char* kFixtureFolder = "sim/database/fixture";
std::shared_ptr<const CombatData> LoadFixtureData();

}  // namespace TallowSimCoreLib::Game
