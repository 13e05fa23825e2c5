#include "client/foundation/timers/ActionDelayer.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace Tallow {

INJECT_FIELDS(ActionDelayer, Larkhill::Object, _frameEventNotifierSystem)

void ActionDelayer::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&ActionDelayer::OnUpdate>(_frameEventNotifierSystem->OnUpdated, this);
    onInitialized();
}

void ActionDelayer::DelayAction(Larkhill::Callback<> onFinish, float seconds) {
    _delayedActions.push_back({std::move(onFinish), seconds});
}

void ActionDelayer::OnUpdate() {
    for (size_t i = _delayedActions.size(); i-- > 0;) {
        DelayedAction& action = _delayedActions[i];
        action.timeRemaining -= Engine::Time::Delta();
        if (action.timeRemaining >= 0) continue;

        Larkhill::Callback<> onFinish = std::move(action.onFinish);
        _delayedActions.erase(_delayedActions.begin() + static_cast<ptrdiff_t>(i));
        try {
            onFinish();
        } catch (...) {
            Engine::Log::CurrentException("Delayed action");
        }
    }
}

}  // namespace Tallow
