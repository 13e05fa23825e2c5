#pragma once

namespace Tallow {

// Lets the foundation ask whether a battle is going on. The services that know this are in libraries above
// the foundation.
class IBattleState {
  public:
    // True in the game state Combat. The first battle of a new player does not count.
    virtual bool IsInBattle() const = 0;
    virtual bool IsEnteringBattle() const { return false; }  // while the loading screen is shown
};

}  // namespace Tallow
