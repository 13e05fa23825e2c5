#pragma once

#include "client/foundation/events/Callback.h"
#include "engine/core/Routine.h"

namespace Tallow {

// Runs routines and delayed actions for services that are not components. handle.Stop() ends one of them, and
// a soft reboot ends all.
class RoutineCreator {
  public:
    virtual Engine::RoutineHandle StartRoutine(Engine::Routine routine) = 0;
    // The delay is in seconds of game time.
    virtual Engine::RoutineHandle DelayAction(Larkhill::Callback<> onFinish, float seconds) = 0;
    virtual Engine::RoutineHandle DelayActionOneFrame(Larkhill::Callback<> onFinish) = 0;
    virtual Engine::RoutineHandle DelayActionEndOfFrame(Larkhill::Callback<> onFinish) = 0;
};

}  // namespace Tallow
