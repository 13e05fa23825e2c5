#pragma once

#include "client/foundation/lifecycle/TallowGameStateId.h"

namespace Tallow {

// What screens may ask of the game's flow, which binds it.
class IGameStateTransitions {
  public:
    virtual void TransitionTo(TallowGameStateId state) = 0;  // with the loading screen that is usual there
    virtual void TransitionToWithoutLoadingScreen(TallowGameStateId state) = 0;
};

}  // namespace Tallow
