#include "client/foundation/frame/DefaultRoutineCreator.h"

namespace Tallow {

using Engine::Routine;
using Engine::RoutineHandle;
using Larkhill::Callback;

namespace {

template <class Wait>
Routine After(Wait wait, Callback<> onFinish) {
    co_await wait;
    onFinish();
}

}  // namespace

RoutineHandle DefaultRoutineCreator::StartRoutine(Routine routine) {
    return Component::StartRoutine(std::move(routine));
}

RoutineHandle DefaultRoutineCreator::DelayAction(Callback<> onFinish, float seconds) {
    return StartRoutine(After(Engine::Seconds(seconds), std::move(onFinish)));
}

RoutineHandle DefaultRoutineCreator::DelayActionOneFrame(Callback<> onFinish) {
    return StartRoutine(After(Engine::NextFrame(), std::move(onFinish)));
}

RoutineHandle DefaultRoutineCreator::DelayActionEndOfFrame(Callback<> onFinish) {
    return StartRoutine(After(Engine::EndOfFrame(), std::move(onFinish)));
}

// Disabling the component ends its routines. After that, it starts no more.
void DefaultRoutineCreator::OnAppReset() { SetEnabled(false); }

}  // namespace Tallow
