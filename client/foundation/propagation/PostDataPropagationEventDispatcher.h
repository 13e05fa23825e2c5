#pragma once

#include <deque>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class IDataPropagationEventDispatcher;

// The base of services whose callers want to hear of something only when the whole client knows it: of an
// answer of the server, for example. Each has its own place among the controllers, which it takes with the
// first action.
class PostDataPropagationEventDispatcher : public Larkhill::Object {
    INJECTABLE();

  protected:
    // In the controller phase of the next late frame, or of this one if that is still to come.
    void EnqueuePostPropagationEvent(Larkhill::Callback<> action);

  private:
    void PropagatePostEvents();

    IDataPropagationEventDispatcher* _dataPropagationEventDispatcher = nullptr;
    bool _hasPlace = false;
    std::deque<Larkhill::Callback<>> _actions;
};

}  // namespace Tallow
