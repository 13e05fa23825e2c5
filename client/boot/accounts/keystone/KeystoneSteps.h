#pragma once

#include "client/foundation/steps/IInitializable.h"

// The steps of the full boot that identify the player.
namespace Tallow {

class GameEventManager;
class ICrashReportErrorReporter;
class IErrorRouter;
class IErrorTelemetryReporter;
class IIdentityProvider;
class ILocalPrefs;
class IUIPopupService;
class TallowError;

// Routes the errors of the identity service. If the service is unavailable, and the device has never had a
// persona, shows a dialog that the player can't close.
class KestrelKeystoneIdentityProviderErrorHandler final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    static constexpr int32_t InvalidUiHandle = -1;

    void OnKeystoneUnavailable();
    void OnIdentityAvailable();
    void OnIdentityUnavailable(const TallowError& error);
    void CloseDialog();

    IErrorRouter* _errorRouter = nullptr;
    IUIPopupService* _popupService = nullptr;
    GameEventManager* _eventManager = nullptr;
    ICrashReportErrorReporter* _crashReporter = nullptr;
    Larkhill::Provider<IErrorTelemetryReporter> _telemetryReporter;
    ILocalPrefs* _localPrefs = nullptr;
    int32_t _uiHandle = InvalidUiHandle;
};

// Starts the SDK's identity service. Only the full boot runs this step.
class KestrelKeystoneInitialization final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    bool IsInitialized() const { return _isInitialized; }

  private:
    bool _isInitialized = false;
};

class BlockUntilIdentityIsAvailable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnIdentityAvailable() { _onInitialized(); }

    const IIdentityProvider* _identityProvider = nullptr;
    GameEventManager* _eventManager = nullptr;
    Larkhill::Callback<> _onInitialized;
};

}  // namespace Tallow
