#include "client/foundation/timers/TimeoutUtility.h"

#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/time/TimeProviders.h"

namespace Tallow {

INJECT_FIELDS(TimeoutUtility, Larkhill::Object, _routineCreator, _timeProvider)

namespace {

Engine::Routine CallAt(DateTime end, const LocalTimeProvider* clock, Larkhill::Callback<> onTimeout) {
    while (clock->Now() < end)
        co_await Engine::NextFrame();
    onTimeout();
}

}  // namespace

Engine::RoutineHandle TimeoutUtility::StartTimeout(TimeSpan length, Larkhill::Callback<> onTimeout) {
    return _routineCreator->StartRoutine(
        CallAt(_timeProvider->Now() + length, _timeProvider, std::move(onTimeout)));
}

}  // namespace Tallow
