#pragma once

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

class ErrorDialogDisplayManager;
class ErrorDialogManager;
class ErrorDisplayInfoProvider;
class FatalErrorActionProvider;
class ICrashReportErrorReporter;
class IErrorTranslations;
class INamedValueService;
class INativeAlertWrapper;
class RetryableErrorHandler;

// Logs and reports an error, and decides how the player sees it. Exceptions that are thrown meanwhile are
// only logged.
class ErrorRouter final : public Larkhill::Object, public IErrorRouter {
    INJECTABLE();

  public:
    Larkhill::Event<const TallowError&> OnFatalErrorRaised;

    void OnError(const TallowError& error) override;
    bool IsRouting() const { return _depth > 0; }

  private:
    void LogError(const TallowError& error);
    void ReportCrash(const TallowError& error);
    void ReportToTelemetry(const TallowError& error);
    void Handle(const TallowError& error);

    void ShowClientUpdateDialog(const TallowError& error);
    void ShowNativeAlert(const TallowError& error);

    ICrashReportErrorReporter* _crashReporter = nullptr;
    ErrorDialogManager* _dialogs = nullptr;
    ErrorDialogDisplayManager* _display = nullptr;
    RetryableErrorHandler* _retries = nullptr;
    const ErrorDisplayInfoProvider* _texts = nullptr;
    const FatalErrorActionProvider* _fatalActions = nullptr;
    const INamedValueService* _namedValues = nullptr;
    INativeAlertWrapper* _nativeAlert = nullptr;
    Larkhill::Provider<IErrorTranslations> _translations;
    int _depth = 0;
};

}  // namespace Tallow
