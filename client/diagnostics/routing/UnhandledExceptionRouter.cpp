/*
 * Turns uncaught exceptions, and exceptions that only show up in the engine's log, into errors for
 * the error router. The callback manager takes an uncaught exception to the main thread and raises
 * an event there, to which the router subscribes. Log messages come straight from the log
 * observer. Both paths check whether an error is already being routed.
 */
#include "client/diagnostics/routing/UnhandledExceptionRouter.h"

#include "client/diagnostics/logging/EngineLogObserver.h"
#include "client/diagnostics/routing/ErrorRouter.h"
#include "client/foundation/frame/IMainThreadActionRouter.h"
#include "client/foundation/lifecycle/ApplicationExceptionObserver.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

INJECT_FIELDS(UnhandledExceptionCallbackManager, Larkhill::Object, _mainThread)

void UnhandledExceptionCallbackManager::Initialize(Larkhill::Callback<> onInitialized) {
    ApplicationExceptionObserver::SetHandler([this](std::exception_ptr exception) {
        // Captures the exception by value, because the action may run after the handler has
        // returned.
        _mainThread->RunActionOnMainThread([this, exception] { OnUnhandledExceptionRaised(exception); });
    });
    onInitialized();
}

// The handler holds `this`, so it must not stay set once this object is gone.
void UnhandledExceptionCallbackManager::OnAppReset() { ApplicationExceptionObserver::SetHandler(nullptr); }

INJECT_FIELDS(UnhandledExceptionRouter, Larkhill::Object, _callbackManager, _engineLog, _errorRouter)

void UnhandledExceptionRouter::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&UnhandledExceptionRouter::HandleUnhandledException>(
        _callbackManager->OnUnhandledExceptionRaised, this);
    Larkhill::Subscribe<&UnhandledExceptionRouter::HandleEngineLog>(_engineLog->OnLogReceived, this);
    onInitialized();
}

void UnhandledExceptionRouter::OnAppReset() {
    Larkhill::Unsubscribe<&UnhandledExceptionRouter::HandleEngineLog>(_engineLog->OnLogReceived, this);
}

// Routes the exception as an error. But while another error is being routed, only logs the exception: routing
// it could throw the next exception, and so on without end.
void UnhandledExceptionRouter::HandleUnhandledException(const std::exception_ptr& exception) {
    if (_errorRouter->IsRouting())
        TallowLog::Exception(LogCategory::System, exception, this);
    else
        _errorRouter->OnError(TallowError::Builder(exception));
}

// Routes only entries of level Exception. No exception object is available here, so the error is
// built from the logged message and stack trace. During routing the entry is skipped without
// logging it, as it comes from the log already.
void UnhandledExceptionRouter::HandleEngineLog(const std::string& message, const Larkhill::StackTrace& trace,
                                               Engine::Log::Level level) {
    if (level == Engine::Log::Level::Exception && !_errorRouter->IsRouting())
        _errorRouter->OnError(TallowError::Builder(LoggedExceptionInfo{message, trace}));
}

}  // namespace Tallow
