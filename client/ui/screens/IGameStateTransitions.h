#pragma once

#include "client/foundation/lifecycle/TallowGameStateId.h"

namespace Tallow {

// Lets screens change the state of the whole game. The game's flow binds the implementation.
class IGameStateTransitions {
  public:
    // Moves the game to `state`, and shows the usual loading screen of that state meanwhile.
    virtual void TransitionTo(TallowGameStateId state) = 0;
    virtual void TransitionToWithoutLoadingScreen(TallowGameStateId state) = 0;
};

}  // namespace Tallow
