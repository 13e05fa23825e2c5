/*
 * Runs the boot steps that talk to the backend: one checks its dependencies, the other signs in an
 * anonymous user and keeps an id token. In both, Attempt does the work, and a failure is reported
 * with the step itself as the retryable object, so that Retry runs Attempt again. The sign-in goes
 * from user id to token to KeepToken, which sets a timer whose Refresh leads back to KeepToken.
 */
#include "client/boot/identity/BackendInitializers.h"

#include "client/boot/identity/BackendToken.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/foundation/events/Action.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"
#include "sdk/backend/auth/Auth.h"

namespace Tallow {

namespace {

using BackendResult = Backend::Auth::Result;
// A callback for a response of the backend. A response that comes after a soft reboot is ignored.
using BackendAnswer = Larkhill::Action<const BackendResult&>;

bool HasCompleted(const BackendResult& result) { return result.outcome == Backend::Auth::Outcome::Completed; }

}  // namespace

INJECT_FIELDS(BackendStep, Larkhill::Object, _errorRouter, _routines, _errorDialog)

void BackendStep::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    // Held until the new attempt ends, when AttemptSucceeded or AttemptFailed calls it.
    _onRetryComplete = std::move(onRetryComplete);
    Attempt();
}

void BackendStep::AttemptFailed(const std::string& message) {
    // Ends the retry that led here before another is offered, because the next Retry replaces the
    // stored callback.
    _onRetryComplete();
    OfferRetry(message);
}

// Reports the failure, and offers the player a retry. Waits until other steps have initialized the game's
// error dialog, because the system's alert can't offer a retry.
void BackendStep::OfferRetry(const std::string& message) {
    if (!_errorDialog->IsInitialized()) {
        // Checks again one frame later, for as many frames as the dialog needs. The message is
        // captured by value, because the caller's string may be gone by then.
        _routines->DelayActionOneFrame([this, message] { OfferRetry(message); });
        return;
    }
    _errorRouter->OnError(TallowError::Builder(ClientErrorCode::BackendAuthenticationFailed, message)
                              .SetRetryableObject(*this));
}

void BackendAppInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    Attempt();
}

void BackendAppInitializer::Attempt() {
    Backend::Auth::Default().CheckAndFixDependencies(BackendAnswer([this](const BackendResult& result) {
        if (!HasCompleted(result))
            return AttemptFailed("Could not check and fix backend dependencies. result:" + result.value);
        // Set before the callbacks, so that the code they start already finds the backend
        // available.
        _isAvailable = true;
        AttemptSucceeded();
        _onInitialized();
    }));
}

INJECT_FIELDS(BackendAuthInitializer, BackendStep, _timerManager, _namedValueService)

void BackendAuthInitializer::SignInAnonymously(Larkhill::Callback<> authenticated) {
    _authenticated = std::move(authenticated);
    Attempt();
}

void BackendAuthInitializer::Attempt() {
    // A user who is already signed in keeps their id, and goes straight on to the token request.
    if (const std::optional<std::string> user = Backend::Auth::Default().CurrentUser())
        return HandleAuthenticated(*user);
    Backend::Auth::Default().SignInAnonymously(BackendAnswer([this](const BackendResult& user) {
        if (!HasCompleted(user))
            return AttemptFailed("Backend anonymous sign-in encountered an exception: " + user.value);
        HandleAuthenticated(user.value);
    }));
}

void BackendAuthInitializer::HandleAuthenticated(const std::string& userId) {
    _userId = userId;
    Backend::Auth::Default().GetIdToken(BackendAnswer([this](const BackendResult& token) {
        if (!HasCompleted(token)) return AttemptFailed("Failed to get Backend token: " + token.value);
        // Comes before the callbacks, because IsAvailable is true only once a token is kept, and
        // listeners such as the identity adapter check it.
        KeepToken(token.value);
        AttemptSucceeded();
        _authenticated();
        OnAuthenticated();
    }));
}

void BackendAuthInitializer::Refresh(Larkhill::Callback<> refreshed) {
    // Keeps the known id if the SDK reports no current user.
    _userId = Backend::Auth::Default().CurrentUser().value_or(_userId);
    Backend::Auth::Default().GetIdToken(
        BackendAnswer([this, refreshed = std::move(refreshed)](const BackendResult& token) mutable {
            if (!HasCompleted(token)) {
                // The previous token and its expiry stay in place, and refreshed is not called.
                return _errorRouter->OnError(TallowError::Builder(
                    ClientErrorCode::BackendAuthenticationFailed, "Failed to refresh Backend token"));
            }
            KeepToken(token.value);
            refreshed();
        }));
}

void BackendAuthInitializer::KeepToken(const std::string& idToken) {
    _idToken = idToken;
    _expiry.reset();
    // Drops the previous token's timer, so that at most one refresh is scheduled, even if Refresh
    // was called before that timer fired.
    CancelScheduledRefresh();
    const std::optional<BackendToken> claims = BackendToken::Parse(idToken);
    // A token that can't be read is still kept, but without a known expiry there is no time at
    // which to schedule a refresh.
    if (!claims) return;

    _expiry = claims->ExpiresAt;
    const int32_t buffer = _namedValueService->IntValue(NamedInts::BackendTokenRefreshBufferTimeInSeconds);
    // With a buffer of 300 seconds, for example, a token that expires at 12:00:00 is refreshed at
    // 11:55:00.
    _scheduledRefresh = _timerManager->AddNonDeferrableTimer(*_expiry - TimeSpan::FromSeconds(buffer),
                                                             [this] { Refresh({}); });
}

}  // namespace Tallow
