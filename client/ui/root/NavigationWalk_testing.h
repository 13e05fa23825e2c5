#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Tallow {

class Navspace;
class StatelyState;

// Tests all screens of a navigation space. It enters each state that has no child states twice, and returns a
// list of the errors that it finds: active binders without a model, actions without a listener, transitions
// that lead nowhere, panels that are listed both by a state and by a state above it, and states that don't
// come to rest. Unknown text ids and asset addresses aren't in this list, but in the log.
struct NavigationWalk {
    std::function<void()> Rest;                         // runs frames until the screens stand still
    std::function<void(StatelyState&)> OnShown = {};    // called at each visit of a state
    std::function<bool(StatelyState&)> IsLeftOut = {};  // true: skips the state

    // Tests the space, and returns the errors. At the end, the space is in the same state as before.
    std::vector<std::string> Walk(Navspace& space) const;
};

}  // namespace Tallow
