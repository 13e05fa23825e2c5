#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

#include "combat/schemas/shared/WaveDefinition.proto.h"

// The sprites that show a battle before it begins. Each function returns the address of a sprite.
namespace Tallow::BattleImages {

// `kind` is the beginning of a drawing's name in content/assets/atlas/BoardPreview_LawnDemo.
inline std::string Board(const BattleElementaryDefinition& battle, std::string_view kind) {
    const std::string board = battle.BoardVisualAlias().empty() ? "LawnDemo" : battle.BoardVisualAlias();
    return fmt::format("atlas.BoardPreview_{0}.{1}{0}", board, kind);
}

// Returns an empty text if the battle has no sight.
inline std::string Sight(const BattleElementaryDefinition& battle) {
    return battle.Sight().empty() ? "" : battle.Sight() + ".sight";
}

}  // namespace Tallow::BattleImages
