#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/core/ActionDispatchers.h"

namespace Tallow {

// The base of controls that show a model and send actions. Between Bind and Unbind, the control is told
// whether its actions can be used.
template <class T>
class SmartControl : public SmartBinder<T> {
  public:
    bool IsReadyForInput() const { return _isReadyForInput; }

    bool Bind(bool supressErrors) override {
        const bool isBound = SmartBinder<T>::Bind(supressErrors);
        for (IActionDispatcher* dispatcher : _actionDispatchers)
            dispatcher->FetchContext();
        _isReadyForInput = true;
        return isBound;
    }

    void Unbind() override {
        _isReadyForInput = false;
        SmartBinder<T>::Unbind();
        for (IActionDispatcher* dispatcher : _actionDispatchers)
            dispatcher->ReleaseContext();
    }

  protected:
    // Dispatchers must be members of the control, because only a pointer is kept.
    void AddActionDispatcher(IActionDispatcher& dispatcher) { _actionDispatchers.push_back(&dispatcher); }
    void RemoveActionDispatcher(IActionDispatcher& dispatcher) {
        dispatcher.ReleaseContext();
        std::erase(_actionDispatchers, &dispatcher);
    }

  private:
    std::vector<IActionDispatcher*> _actionDispatchers;
    bool _isReadyForInput = false;
};

}  // namespace Tallow
