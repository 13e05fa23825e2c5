#pragma once

#include <set>
#include <string>

namespace Tallow {

// Lists what the monkeys of a run have reached, so that you notice if they miss much of the game.
class Sights {
  public:
    void Look();
    std::string Summary() const;

  private:
    std::set<std::string> _screens, _allScreens, _dialogs, _battles, _lessons;
};

}  // namespace Tallow
