#pragma once

#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// How effective a damage type is against its target.
enum class DamageTypeMatchup { Neutral, Effective, Ineffective, Immune };

inline std::string ToString(DamageTypeMatchup matchup) {
    switch (matchup) {
        case DamageTypeMatchup::Neutral:
            return "Neutral";
        case DamageTypeMatchup::Effective:
            return "Effective";
        case DamageTypeMatchup::Ineffective:
            return "Ineffective";
        case DamageTypeMatchup::Immune:
            return "Immune";
    }
    return std::to_string(static_cast<int>(matchup));
}

}  // namespace TallowSimCoreLib::Game
