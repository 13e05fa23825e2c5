#pragma once

namespace Tallow {

// What the foundation wants to know of the game's states.
class IBattleState {
  public:
    virtual bool IsInBattle() const = 0;  // in Combat; the first battle of a new player does not count
    virtual bool IsEnteringBattle() const { return false; }  // behind the loading screen
};

}  // namespace Tallow
