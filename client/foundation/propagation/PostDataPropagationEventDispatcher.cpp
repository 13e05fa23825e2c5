#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"

#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "engine/core/Log.h"

namespace Tallow {

INJECT_FIELDS(PostDataPropagationEventDispatcher, Larkhill::Object, _dataPropagationEventDispatcher)

void PostDataPropagationEventDispatcher::EnqueuePostPropagationEvent(Larkhill::Callback<> action) {
    // Controllers subscribe to the phase when they are initialized. This service subscribes only when it gets
    // its first action, so that its actions run after the controllers.
    if (!_hasPlace) {
        Subscribe<&PostDataPropagationEventDispatcher::PropagatePostEvents>(
            _dataPropagationEventDispatcher->ControllerPropagateDataEvents, this);
        _hasPlace = true;
    }
    _actions.push_back(std::move(action));
}

void PostDataPropagationEventDispatcher::PropagatePostEvents() {
    while (!_actions.empty()) {
        Larkhill::Callback<> action = std::move(_actions.front());
        _actions.pop_front();
        try {
            action();
        } catch (...) {
            Engine::Log::CurrentException("Action after the data propagation of " + TypeName());
        }
    }
}

}  // namespace Tallow
