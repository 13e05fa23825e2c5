#pragma once

#include <deque>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class IDataPropagationEventDispatcher;

// The base of services that call back only when the whole client has received new data, for example from a
// response of the server. The callbacks run in the controller phase (see IDataPropagationEventDispatcher),
// after the controllers.
class PostDataPropagationEventDispatcher : public Larkhill::Object {
    INJECTABLE();

  protected:
    // Runs the action in the next controller phase. That may still be in this frame.
    void EnqueuePostPropagationEvent(Larkhill::Callback<> action);

  private:
    void PropagatePostEvents();

    IDataPropagationEventDispatcher* _dataPropagationEventDispatcher = nullptr;
    bool _hasPlace = false;
    std::deque<Larkhill::Callback<>> _actions;
};

}  // namespace Tallow
