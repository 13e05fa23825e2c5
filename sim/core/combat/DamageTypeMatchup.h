#pragma once

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// How a damage type does against its target.
enum class DamageTypeMatchup { Neutral, Effective, Ineffective, Immune };

}  // namespace TallowSimCoreLib::Game
