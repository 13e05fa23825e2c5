#pragma once

#include <cstdint>
#include <optional>

#include "client/foundation/injection/Object.h"

namespace Tallow {

enum class GameLandingViewType { HomeScreen, LevelPreview };

// Remembers which view the hub opens next, for example after a battle.
class GameLandingModel final : public Larkhill::Object {
  public:
    GameLandingViewType CurrentView = GameLandingViewType::HomeScreen;  // which view the hub opens next
    // The id of a battle that was started from the list of all levels. After the battle, the game returns to
    // that list. Entering the hub resets the id.
    std::optional<int32_t> ReplayedBattle;
};

}  // namespace Tallow
