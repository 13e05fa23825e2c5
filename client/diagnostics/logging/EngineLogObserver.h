#pragma once

#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/util/StackTrace.h"
#include "engine/core/Log.h"

namespace Tallow {

// Raises an event for what the engine writes to its own log, so that services can react to the engine's
// errors.
class IEngineLogObserver {
  public:
    // The text of an exception is "Type: message". Its stack trace shows where it was thrown if the exception
    // has recorded that, or else where it was caught. An Info message has no stack trace.
    Larkhill::Event<const std::string&, const Larkhill::StackTrace&, Engine::Log::Level> OnLogReceived;
};

class EngineLogObserver final : public Larkhill::Object,
                                public IEngineLogObserver,
                                public Larkhill::ILifecycleAware {
  public:
    EngineLogObserver();
    ~EngineLogObserver() override { OnAppReset(); }
    void OnAppReset() override { Engine::Log::StopListening(_listening); }

  private:
    void OnEngineLog(Engine::Log::Level level, const std::string& message) const;

    const int _listening;
};

}  // namespace Tallow
