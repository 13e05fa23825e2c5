#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"
#include "engine/core/Routine.h"

namespace Tallow {

class RoutineCreator;

class ITimeoutUtility {
  public:
    // Calls back when `length` has passed, unless the handle is stopped first. The time that the game spends
    // in the background doesn't count, because no answers arrive there.
    virtual Engine::RoutineHandle StartTimeout(TimeSpan length, Larkhill::Callback<> onTimeout) = 0;
};

class TimeoutUtility final : public Larkhill::Object, public ITimeoutUtility {
    INJECTABLE();

  public:
    Engine::RoutineHandle StartTimeout(TimeSpan length, Larkhill::Callback<> onTimeout) override;

  private:
    RoutineCreator* _routineCreator = nullptr;
};

}  // namespace Tallow
