#pragma once

#include "combat/schemas/shared/CombatDatabase.pb.h"

namespace TallowSimCoreLib::Game {

// From the JSON form. Throws if it holds mistakes.
CombatDatabase MakeDatabase(const std::string& json);

// The least that battles can be played with: unit 1, a zombie, ability 10 and target pattern 30, all without
// values.
CombatDatabase MakeSoundDatabase();

}  // namespace TallowSimCoreLib::Game
