#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"

#include "client/diagnostics/routing/dialogs/ErrorDialogDisplayManager.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/diagnostics/routing/FatalErrorActions.h"
#include "client/diagnostics/routing/RetryableErrorHandler.h"

namespace Tallow {

INJECT_FIELDS(ErrorDialogManager, Larkhill::Object, _display, _retries, _texts, _fatalActions,
              _circuitBreaker, _screen)

void ErrorDialogManager::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&ErrorDialogManager::EvaluateDialogStatus>(_retries->OnErrorAdded, this);
    Larkhill::Subscribe<&ErrorDialogManager::EvaluateDialogStatus>(_retries->OnIgnoreActionsHandled, this);
    Larkhill::Subscribe<&ErrorDialogManager::OnBeginRetry>(_retries->OnBeginRetry, this);
    Larkhill::Subscribe<&ErrorDialogManager::OnAllRetriesComplete>(_retries->OnAllRetriesComplete, this);
    _isInitialized = true;
    EvaluateDialogStatus();  // in case the update dialog was requested before there was a UI
    onInitialized();
}

void ErrorDialogManager::SubmitUnrecoverableError(const TallowError& error) {
    if (_currentUnrecoverableError) return;
    _currentUnrecoverableError = error;
    EvaluateDialogStatus();
}

void ErrorDialogManager::SubmitFatalError(const TallowError& error) {
    if (_currentFatalError) return;
    _circuitBreaker->OnFatalErrorRaised();
    _currentFatalError = error;
    EvaluateDialogStatus();
}

void ErrorDialogManager::SubmitNonFatalError(const TallowError& error) {
    _nonFatalErrors.push_back(error);
    EvaluateDialogStatus();
}

// Shows the most serious error, or closes the dialog.
void ErrorDialogManager::EvaluateDialogStatus() {
    if (_currentUnrecoverableError) return Show(*_currentUnrecoverableError, {});
    if (_currentFatalError) return ShowFatalErrorDialog();
    if (_retries->IsWaitingForRetries()) return;  // while retries run, the dialog stays with a waiting sign
    if (_retries->HasPendingRetries()) return ShowRetryDialog();
    if (!_nonFatalErrors.empty())
        return Show(_nonFatalErrors.front(),
                    {{DisplayedErrorAction::Ignore, [this] { IgnoreNonFatalErrors(); }}});
    _display->CloseCurrentDialog();
}

void ErrorDialogManager::PressButton(size_t index) {
    if (index >= _display->Actions().size()) return;
    _display->Actions()[index].Action();
    EvaluateDialogStatus();
}

void ErrorDialogManager::ShowFatalErrorDialog() {
    const FatalErrorActionInfo fatal = _fatalActions->Get(*_currentFatalError);
    if (fatal.DisplayedAction == DisplayedErrorAction::Restart && _circuitBreaker->IsRebootRestricted())
        Show(*_currentFatalError, {});
    else
        Show(*_currentFatalError, {{fatal.DisplayedAction, fatal.Action}});
}

void ErrorDialogManager::ShowRetryDialog() {
    const TallowError error = _retries->GetHighestPriorityPendingRetryError();
    std::vector<Button> buttons = {
        {DisplayedErrorAction::Retry, [this] { _retries->TriggerPendingRetries(); }}};
    if (error.IsIgnorable())
        buttons.push_back({DisplayedErrorAction::Ignore, [this] { _retries->HandleIgnoreActions(); }});
    Show(error, buttons);
}

// Ignores the error that is shown, and all other errors with the same text. Removes these errors from the
// list before it calls their Ignore, because Ignore may report another error.
void ErrorDialogManager::IgnoreNonFatalErrors() {
    const auto textsOf = [this](const TallowError& error) {
        return _texts->GetDisplayInfo(error, DisplayedErrorAction::Ignore);
    };
    const ErrorDisplayInfo shown = textsOf(_nonFatalErrors.front());
    std::vector<TallowError> ignored, others;
    for (const TallowError& error : _nonFatalErrors)
        (textsOf(error) == shown ? ignored : others).push_back(error);
    _nonFatalErrors = others;
    for (const TallowError& error : ignored)
        error.IgnorableObject()->Ignore(error);
}

void ErrorDialogManager::OnBeginRetry() {
    _screen->SetInputBlocked(true);
    EvaluateDialogStatus();
}

void ErrorDialogManager::OnAllRetriesComplete() {
    _screen->SetInputBlocked(false);
    EvaluateDialogStatus();
}

void ErrorDialogManager::Show(const TallowError& error, const std::vector<Button>& buttons) {
    DisplayedErrorAction kinds = DisplayedErrorAction::None;
    std::vector<ErrorActionInfo> actions;
    for (const Button& button : buttons) {
        kinds = kinds | button.kind;
        actions.push_back(_texts->GetActionInfo(button.kind, button.action));
    }
    _display->ShowDialog(_texts->GetDisplayInfo(error, kinds), std::move(actions));
}

INJECT_FIELDS(EnableGameUiErrorDialogStep, Larkhill::Object, _earlyFatalErrorThrower, _dialogs)

void EnableGameUiErrorDialogStep::Initialize(Larkhill::Callback<> onInitialized) {
    _earlyFatalErrorThrower->InvokeBeforeBootAssetsReady();
    _dialogs->Initialize([this, onInitialized = std::move(onInitialized)]() mutable {
        _earlyFatalErrorThrower->InvokeAfterBootAssetsReady();
        onInitialized();
    });
}

}  // namespace Tallow
