#pragma once

#include <set>
#include <string>

namespace Tallow {

// What the monkeys of a run have come to, so that one which reaches little is seen.
class Sights {
  public:
    void Look();
    std::string Summary() const;

  private:
    std::set<std::string> _screens, _allScreens, _dialogs, _battles, _lessons;
};

}  // namespace Tallow
