#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Tallow {

class Navspace;
class StatelyState;

// Opens every leaf of a navigation space twice, and says what is wrong with it: a binder that is active and
// has no model, a transition that leads nowhere, a panel that a state above lists too. Unknown texts and
// addresses show in the log.
struct NavigationWalk {
    std::function<void()> Rest;                         // runs frames until the screens stand still
    std::function<void(StatelyState&)> OnShown = {};    // for pictures
    std::function<bool(StatelyState&)> IsLeftOut = {};  // for states that need more than their providers

    std::vector<std::string> Walk(Navspace& space) const;  // ends in the state in which it began
};

}  // namespace Tallow
