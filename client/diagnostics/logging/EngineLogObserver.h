#pragma once

#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/util/StackTrace.h"
#include "engine/core/Log.h"

namespace Tallow {

// Lets services hear what the engine writes to its own log.
class IEngineLogObserver {
  public:
    // An exception reads "Type: message". Its stack is where it was thrown if it knows that, else where it
    // was caught; a mere Info has none.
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
