/*
 * Polls the engine's real time once per frame in a routine and calls back when a fixed end is
 * reached.
 */
#include "client/foundation/timers/TimeoutUtility.h"

#include "client/foundation/frame/RoutineCreator.h"
#include "engine/core/Time.h"

namespace Tallow {

INJECT_FIELDS(TimeoutUtility, Larkhill::Object, _routineCreator)

namespace {

Engine::Routine CallAt(double end, Larkhill::Callback<> onTimeout) {
    while (Engine::Time::Real() < end)
        co_await Engine::NextFrame();
    onTimeout();
}

}  // namespace

Engine::RoutineHandle TimeoutUtility::StartTimeout(TimeSpan length, Larkhill::Callback<> onTimeout) {
    // The end is computed before the routine starts, so a late first step doesn't lengthen the
    // timeout.
    return _routineCreator->StartRoutine(
        CallAt(Engine::Time::Real() + length.TotalSeconds(), std::move(onTimeout)));
}

}  // namespace Tallow
