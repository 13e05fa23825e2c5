#pragma once

#include <optional>

#include "client/foundation/lifecycle/IBackendAppProvider.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/foundation/util/IRetryableObject.h"
#include "client/network/session/IBackendAuthenticationProvider.h"

namespace Tallow {

class ErrorDialogManager;
class IErrorRouter;
class INamedValueService;
class RoutineCreator;

// A step of the boot that needs the backend. After each failed attempt, the player can retry.
class BackendStep : public Larkhill::Object, public IInitializable, public IRetryableObject {
    INJECTABLE();

  public:
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;

  protected:
    virtual void Attempt() = 0;  // must end with AttemptSucceeded or AttemptFailed
    void AttemptSucceeded() { _onRetryComplete(); }
    void AttemptFailed(const std::string& message);

    IErrorRouter* _errorRouter = nullptr;

  private:
    void OfferRetry(const std::string& message);

    RoutineCreator* _routines = nullptr;
    Larkhill::Provider<ErrorDialogManager> _errorDialog;
    Larkhill::Callback<> _onRetryComplete;
};

// Lets the mobile backend's SDK check whether everything that it needs is installed.
class BackendAppInitializer final : public BackendStep, public IBackendAppProvider {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    bool IsAvailable() const override { return _isAvailable; }

  private:
    void Attempt() override;

    bool _isAvailable = false;
    Larkhill::Callback<> _onInitialized;
};

// Signs the device's anonymous user in, and keeps their token fresh.
class BackendAuthInitializer final : public BackendStep, public IBackendAuthenticationProvider {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override {
        SignInAnonymously(std::move(onInitialized));
    }

    bool IsAvailable() const override { return !_idToken.empty(); }
    const std::string& UserId() const override { return _userId; }
    const std::string& IdToken() const override { return _idToken; }
    DateTime IdTokenExpiry() const override { return _expiry.value_or(DateTime()); }
    void SignInAnonymously(Larkhill::Callback<> authenticated) override;
    void Refresh(Larkhill::Callback<> refreshed) override;
    void CancelScheduledRefresh() { _scheduledRefresh.Cancel(); }  // the next token schedules a new refresh

  private:
    void Attempt() override;
    void HandleAuthenticated(const std::string& userId);
    void KeepToken(const std::string& idToken);

    ITimerManager* _timerManager = nullptr;
    const INamedValueService* _namedValueService = nullptr;

    std::string _userId, _idToken;
    std::optional<DateTime> _expiry;  // nullopt if the token can't be read
    TimerRequest _scheduledRefresh;
    Larkhill::Callback<> _authenticated;
};

}  // namespace Tallow
