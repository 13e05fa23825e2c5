#include "client/diagnostics/routing/ErrorRouter.h"

#include <algorithm>

#include "ApiError.proto.h"
#include "client/diagnostics/crash/CrashReportErrorReporter.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogDisplayManager.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/NativeAlerts.h"
#include "client/diagnostics/routing/RetryableErrorHandler.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/timers/IBattleState.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

namespace {

bool AsksForAnUpdate(const TallowError& error) {
    return error.IsCode(ClientErrorCode::ClientOutOfDate) || error.IsCode(grovenova::ClientUpdateRequired);
}

// True if something that a battle needs may be broken or missing, so that the battle might not continue.
bool IsFaultOfTheGame(const TallowError& error) {
    using enum ClientErrorCode;
    constexpr ClientErrorCode kFaults[] = {InternalError, UnspecifiedErrorCode, MissingAssets,
                                           UnhandledException, LoggedException};
    return error.IsDomain(ErrorDomain::AssetDownload) ||
           std::ranges::any_of(kFaults, [&](ClientErrorCode code) { return error.IsCode(code); });
}

}  // namespace

INJECT_FIELDS(ErrorRouter, Larkhill::Object, _crashReporter, _dialogs, _display, _retries, _texts,
              _fatalActions, _namedValues, _nativeAlert, _translations)

void ErrorRouter::OnError(const TallowError& error) {
    const TallowError kept = error;  // a listener may destroy the caller's error
    ++_depth;
    // Catch the exceptions of each step, so that the player sees the dialog even if a report fails.
    for (const auto step : {&ErrorRouter::LogError, &ErrorRouter::ReportCrash,
                            &ErrorRouter::ReportToTelemetry, &ErrorRouter::Handle}) {
        try {
            (this->*step)(kept);
        } catch (...) {
            TallowLog::Exception(LogCategory::System, std::current_exception(), this);
        }
    }
    --_depth;
}

void ErrorRouter::LogError(const TallowError& error) {
    if (error.IsCode(ClientErrorCode::LoggedException)) return;  // the engine has logged it already
    if (const auto* exception = std::get_if<std::exception_ptr>(&error.Context()))
        TallowLog::Exception(error.GetLogCategory(), *exception);
    else
        TallowLog::Error(error.GetLogCategory(), error.ToString());
}

void ErrorRouter::ReportCrash(const TallowError& error) { _crashReporter->SubmitError(error); }

void ErrorRouter::ReportToTelemetry(const TallowError& error) {
    if (auto* telemetry = Larkhill::FindService<IErrorTelemetryReporter>()) telemetry->Report(error);
}

void ErrorRouter::Handle(const TallowError& error) {
    // Don't interrupt a battle that can continue. Handle the error afterwards: the callbacks of AddTimer are not
    // called during a battle.
    const auto* battle = Larkhill::FindService<IBattleState>();
    if (battle && (battle->IsInBattle() || battle->IsEnteringBattle()) && !IsFaultOfTheGame(error)) {
        Larkhill::Service<ITimerManager>().AddTimer({}, {this, [this, error] { Handle(error); }});
        return;
    }
    if (AsksForAnUpdate(error)) return ShowClientUpdateDialog(error);
    if (!_dialogs->IsInitialized()) return ShowNativeAlert(error);
    if (error.IsFlagged(TallowErrorFlags::Unrecoverable)) return _dialogs->SubmitUnrecoverableError(error);
    if (error.IsRetryable()) return _retries->Add(error);
    if (error.IsIgnorable()) return _dialogs->SubmitNonFatalError(error);
    OnFatalErrorRaised(error);
    _dialogs->SubmitFatalError(error);
}

void ErrorRouter::ShowClientUpdateDialog(const TallowError& error) {
    const auto openStorePage = [this] {
        if (auto* browser = Larkhill::FindService<IOpenUrlHelper>())
            browser->OpenUrl(_namedValues->StringValue(NamedStrings::ClientUpdateAppStoreUrl));
    };
    _display->ShowStandingDialog(
        _texts->GetDisplayInfo(error, DisplayedErrorAction::Ignore),
        {_translations->Translate("CLIENT_OUT_OF_DATE_BUTTON_LABEL"), openStorePage});
}

void ErrorRouter::ShowNativeAlert(const TallowError& error) {
    const FatalErrorActionInfo fatal = _fatalActions->Get(error);
    const ErrorDisplayInfo texts = _texts->GetDisplayInfo(error, fatal.DisplayedAction);
    const ErrorActionInfo button = _texts->GetActionInfo(fatal.DisplayedAction, fatal.Action);
    TallowLog::Error(LogCategory::System, "FallbackErrorHandler Triggered with error: " + error.ToString());
    _nativeAlert->DisplayAlert(texts.Title, texts.Message, button.Text, button.Action);
}

}  // namespace Tallow
