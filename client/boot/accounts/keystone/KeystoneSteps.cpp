#include "client/boot/accounts/keystone/KeystoneSteps.h"

#include "client/diagnostics/crash/CrashReportErrorReporter.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/steps/Initializer.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"
#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"
#include "client/sdkbridge/setup/KestrelLifecycleManager.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

namespace {
// This preference exists once the full boot has found a persona. Its value is always 0.
constexpr const char* kHasHadPersonaKey = "HasPersonaIdBeenCreatedKey";
}  // namespace

INJECT_FIELDS(KestrelKeystoneIdentityProviderErrorHandler, Larkhill::Object, _errorRouter, _popupService,
              _eventManager, _crashReporter, _telemetryReporter, _localPrefs)

void KestrelKeystoneIdentityProviderErrorHandler::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = KestrelKeystoneIdentityProviderErrorHandler;
    Subscribe<&Self::OnKeystoneUnavailable>(_eventManager, GameEvents::Identity::KeystoneUnavailable, this);
    Subscribe<&Self::CloseDialog>(_eventManager, GameEvents::Identity::KeystoneAvailable, this);
    Subscribe<&Self::OnIdentityUnavailable>(_eventManager, GameEvents::Identity::IdentityUnavailable, this);
    Subscribe<&Self::OnIdentityAvailable>(_eventManager, GameEvents::Identity::IdentityAvailable, this);
    onInitialized();
}

void KestrelKeystoneIdentityProviderErrorHandler::OnKeystoneUnavailable() {
    if (_localPrefs->HasKey(kHasHadPersonaKey) || _uiHandle != InvalidUiHandle) return;
    TallowLog::Error(LogCategory::Kestrel, "OnKeystoneUnavailable: ERROR_SERVICE_UNAVAILABLE_MESSAGE");
    const TallowError error = TallowError::Builder(ClientErrorCode::KeystoneUnavailable);
    _crashReporter->SubmitError(error);
    if (IErrorTelemetryReporter* telemetry = _telemetryReporter.Get()) telemetry->Report(error);
    _uiHandle = _popupService->ActivateGenericMessageBox({.LayerId = UILayerType::SystemPopupLayer,
                                                          .Title = "ERROR_GENERIC_NETWORK",
                                                          .Message = "ERROR_SERVICE_UNAVAILABLE_MESSAGE",
                                                          .SubText = error.GetUserFacingErrorCode(),
                                                          .ShouldLocalizeSubtext = false},
                                                         IUIPopupService::Options());
}

void KestrelKeystoneIdentityProviderErrorHandler::OnIdentityAvailable() {
    _localPrefs->SetInt(kHasHadPersonaKey, 0, true);
    CloseDialog();
}

void KestrelKeystoneIdentityProviderErrorHandler::OnIdentityUnavailable(const TallowError& error) {
    TallowLog::Error(LogCategory::Kestrel, "OnIdentityUnavailable called with error " + error.ToString());
    _errorRouter->OnError(error);
}

void KestrelKeystoneIdentityProviderErrorHandler::CloseDialog() {
    if (const int32_t handle = std::exchange(_uiHandle, InvalidUiHandle); handle >= 0)
        _popupService->DeactivatePopup(UILayerType::SystemPopupLayer, handle);
}

void KestrelKeystoneInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    using Larkhill::Service;
    Initializer::Chain(
        {
            &Service<KestrelKeystoneIdentityProviderErrorHandler>(),
            &Service<KestrelLifecycleManager>(),
            &Service<IKestrelCorvaneIdManager>(),
            &Service<KestrelKeystoneWrapper>(),
            &Service<IIdentityProvider>(),
            &Service<IKestrelApplicationEnvironment>(),
        },
        [this, onInitialized = std::move(onInitialized)]() mutable {
            _isInitialized = true;
            onInitialized();
        });
}

INJECT_FIELDS(BlockUntilIdentityIsAvailable, Larkhill::Object, _identityProvider, _eventManager)

void BlockUntilIdentityIsAvailable::Initialize(Larkhill::Callback<> onInitialized) {
    if (_identityProvider->IsIdentityAvailable()) return onInitialized();
    _onInitialized = std::move(onInitialized);
    Subscribe<&BlockUntilIdentityIsAvailable::OnIdentityAvailable>(
        _eventManager, GameEvents::Identity::IdentityAvailable, this);
}

}  // namespace Tallow
