#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

enum class GameLandingViewType { HomeScreen, LevelPreview };

// Which view the hub opens with at its next entry.
class GameLandingModel final : public Larkhill::Object {
  public:
    GameLandingViewType CurrentView = GameLandingViewType::HomeScreen;
};

}  // namespace Tallow
