#pragma once

#include "client/foundation/events/Callback.h"
#include "engine/core/Routine.h"

namespace Tallow {

// Runs routines and delayed actions for services that are no components. All end with a soft reboot, and each
// with its handle: handle.Stop().
class RoutineCreator {
  public:
    virtual Engine::RoutineHandle StartRoutine(Engine::Routine routine) = 0;
    virtual Engine::RoutineHandle DelayAction(Larkhill::Callback<> onFinish,
                                              float seconds) = 0;  // of game time
    virtual Engine::RoutineHandle DelayActionOneFrame(Larkhill::Callback<> onFinish) = 0;
    virtual Engine::RoutineHandle DelayActionEndOfFrame(Larkhill::Callback<> onFinish) = 0;
};

}  // namespace Tallow
