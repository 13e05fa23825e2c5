#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Tallow {

class Navspace;
class StatelyState;

// Opens every leaf of a navigation space twice, and returns a list of the errors: active binders without a
// model, transitions that lead nowhere, and panels that a parent state lists, too. Unknown texts and
// addresses appear in the log.
struct NavigationWalk {
    std::function<void()> Rest;                         // runs frames until the screens stand still
    std::function<void(StatelyState&)> OnShown = {};    // called for each state
    std::function<bool(StatelyState&)> IsLeftOut = {};  // true: skips the state

    std::vector<std::string> Walk(Navspace& space) const;  // ends in the state in which it began
};

}  // namespace Tallow
