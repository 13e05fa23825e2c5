#pragma once

#include <memory>

#include "client/ui/core/Listeners.h"

namespace Tallow {

enum class ActionContextValue { Valid, Invalid, Spinning, Blocked };

// Tells whether an action can be used at the moment, and notifies the controls that show this.
class ActionContext {
  public:
    OrderedListeners<ActionContext&> ContextChanged;          // raised at once
    OrderedListeners<ActionContext&> ContextChangedDeferred;  // raised at most once in each frame

    static ActionContextValue ConvertToValid(bool isValid) {
        return isValid ? ActionContextValue::Valid : ActionContextValue::Invalid;
    }

    ActionContextValue Context() const { return _context; }
    void SetContext(ActionContextValue value) {
        if (value == _context) return;
        _context = value;
        OnContextChanged();
    }
    void OnContextChanged() {
        _isContextDirty = true;
        ContextChanged(*this);
    }

    bool IsContextDirty() const { return _isContextDirty; }
    void DispatchDeferredChangeEvents() {
        if (!_isContextDirty) return;
        _isContextDirty = false;
        ContextChangedDeferred.RaiseForEach(*this);
    }

  private:
    ActionContextValue _context = ActionContextValue::Valid;
    bool _isContextDirty = false;
};

using ActionContextRef = std::shared_ptr<ActionContext>;

}  // namespace Tallow
