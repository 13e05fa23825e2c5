#pragma once

#include <cstdint>
#include <optional>

#include "client/foundation/injection/Object.h"

namespace Tallow {

enum class GameLandingViewType { HomeScreen, LevelPreview };

// Where the next way out of a battle leads.
class GameLandingModel final : public Larkhill::Object {
  public:
    GameLandingViewType CurrentView = GameLandingViewType::HomeScreen;  // of the hub, at its next entry
    // The battle that was begun from the list of all levels, and so leads back there; none once in the hub.
    std::optional<int32_t> ReplayedBattle;
};

}  // namespace Tallow
