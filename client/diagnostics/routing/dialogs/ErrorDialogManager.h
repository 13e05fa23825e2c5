#pragma once

#include <optional>
#include <vector>

#include "client/diagnostics/errors/TallowError.h"
#include "client/diagnostics/routing/messages/ErrorDisplayInfoProvider.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class ErrorDialogDisplayManager;
class FatalErrorActionProvider;
class FatalErrorRebootCircuitBreaker;
class IEarlyFatalErrorThrower;
class IErrorDialogScreen;
class RetryableErrorHandler;

// Decides which error the dialog shows: first an unrecoverable one, then a fatal one, then the retryable
// ones, then the ignorable ones. Ignorable errors are shown one after the other, but those with the same text
// only once.
class ErrorDialogManager final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    bool IsInitialized() const { return _isInitialized; }

    void SubmitUnrecoverableError(const TallowError& error);
    void SubmitFatalError(const TallowError& error);
    void SubmitNonFatalError(const TallowError& error);
    void EvaluateDialogStatus();

    void PressButton(size_t index);  // does nothing if the dialog has no such button

  private:
    void ShowFatalErrorDialog();
    void ShowRetryDialog();
    void IgnoreNonFatalErrors();
    void OnBeginRetry();
    void OnAllRetriesComplete();

    struct Button {
        DisplayedErrorAction kind;
        Larkhill::Action<> action;
    };
    void Show(const TallowError& error, const std::vector<Button>& buttons);

    bool _isInitialized = false;
    std::optional<TallowError> _currentUnrecoverableError, _currentFatalError;
    std::vector<TallowError> _nonFatalErrors;
    ErrorDialogDisplayManager* _display = nullptr;
    RetryableErrorHandler* _retries = nullptr;
    const ErrorDisplayInfoProvider* _texts = nullptr;
    const FatalErrorActionProvider* _fatalActions = nullptr;
    FatalErrorRebootCircuitBreaker* _circuitBreaker = nullptr;
    Larkhill::Provider<IErrorDialogScreen> _screen;
};

// The step of the boot after which errors appear in the game's own dialog instead of the system's alert.
class EnableGameUiErrorDialogStep final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IEarlyFatalErrorThrower* _earlyFatalErrorThrower = nullptr;
    ErrorDialogManager* _dialogs = nullptr;
};

}  // namespace Tallow
