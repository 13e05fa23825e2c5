#pragma once

#include <map>

#include "client/ui/core/ActionParams.h"

namespace Tallow {

// Extra values that code can keep with its navigation request. The navigation itself doesn't read them.
class StateTransitionIntent {
  public:
    void AddExtra(const std::string& key, ActionParam value) {
        _extras.insert_or_assign(key, std::move(value));
    }
    bool HasExtra(const std::string& key) const { return _extras.contains(key); }
    ActionParam GetExtra(const std::string& key, const ActionParam& defaultValue) const {
        const auto found = _extras.find(key);
        return found != _extras.end() ? found->second : defaultValue;
    }

  private:
    std::map<std::string, ActionParam> _extras;
};

// A navigation request with extra values. It can be passed wherever the name of a transition is expected.
struct NavigationRequestWithIntent {
    std::string TransitionName;
    StateTransitionIntent TransitionIntent;

    operator std::string_view() const { return TransitionName; }
};

}  // namespace Tallow
