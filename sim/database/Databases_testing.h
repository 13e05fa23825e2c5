#pragma once

#include <memory>

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "sim/database/CombatData.h"

namespace TallowSimCoreLib::Game {

// From the JSON form. Throws if it holds mistakes.
CombatDatabase MakeDatabase(const std::string& json);

// The least that battles can be played with: unit 1, a zombie, ability 10 and target pattern 30, all without
// values.
CombatDatabase MakeSoundDatabase();

// A small authored database with the battles 1 and 2. Unlike the game's own it is never tuned, so tests may
// hold its hashes.
inline constexpr const char* kFixtureFolder = "sim/database/fixture";
std::shared_ptr<const CombatData> LoadFixtureData();

}  // namespace TallowSimCoreLib::Game
