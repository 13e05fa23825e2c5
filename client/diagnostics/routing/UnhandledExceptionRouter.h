#pragma once

#include <exception>
#include <string>

#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "engine/core/Log.h"

namespace Larkhill {
class StackTrace;
}

namespace Tallow {

class ErrorRouter;
class IEngineLogObserver;
class IMainThreadActionRouter;

// Any thread can report an exception to the ApplicationExceptionObserver. This class then raises
// OnUnhandledExceptionRaised on the main thread.
class UnhandledExceptionCallbackManager final : public Larkhill::Object,
                                                public IInitializable,
                                                public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    Larkhill::Event<const std::exception_ptr&> OnUnhandledExceptionRaised;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

  private:
    IMainThreadActionRouter* _mainThread = nullptr;
};

// Routes two kinds of exceptions as errors: those of the UnhandledExceptionCallbackManager, and those that
// appear in the engine's log because the engine or the foundation has caught them.
class UnhandledExceptionRouter final : public Larkhill::Object,
                                       public IInitializable,
                                       public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

  private:
    void HandleUnhandledException(const std::exception_ptr& exception);
    void HandleEngineLog(const std::string& message, const Larkhill::StackTrace& trace,
                         Engine::Log::Level level);

    UnhandledExceptionCallbackManager* _callbackManager = nullptr;
    IEngineLogObserver* _engineLog = nullptr;
    ErrorRouter* _errorRouter = nullptr;
};

}  // namespace Tallow
