#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"
#include "engine/core/Routine.h"

namespace Tallow {

class LocalTimeProvider;
class RoutineCreator;

class ITimeoutUtility {
  public:
    // Calls back when `length` has passed by the device's clock, unless the handle is stopped first.
    virtual Engine::RoutineHandle StartTimeout(TimeSpan length, Larkhill::Callback<> onTimeout) = 0;
};

class TimeoutUtility final : public Larkhill::Object, public ITimeoutUtility {
    INJECTABLE();

  public:
    Engine::RoutineHandle StartTimeout(TimeSpan length, Larkhill::Callback<> onTimeout) override;

  private:
    RoutineCreator* _routineCreator = nullptr;
    LocalTimeProvider* _timeProvider = nullptr;
};

}  // namespace Tallow
