/*
 * Takes the boot through the age check, from waiting for the SDK to turning away a player who is
 * too young. A step ends by calling the callback given to Initialize; a step that doesn't call it
 * holds up the boot. The later steps share their state through IAgeCompliance, and those for
 * loading and showing the gate finish at once if it has been passed. Results arrive as a broadcast
 * status event, for which a step subscribes before it starts the work and unsubscribes when the
 * event comes.
 */
#include "client/boot/compliance/agegate/AgeGateSteps.h"

#include <fmt/format.h>

#include "client/boot/compliance/agegate/AgeGateUiData.h"
#include "client/boot/compliance/BootModel.h"
#include "client/boot/compliance/BootScreenOpener.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/timers/TimeoutUtility.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/telemetry/beacon/SmallDispatchers.h"
#include "client/telemetry/performance/PerformanceRecorders.h"
#include "client/ui/popups/IUIPopupService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(AgeGateUiData);

INJECT_FIELDS(BlockUntilCorvaneEnvironmentReadyInitializable, Larkhill::Object, _corvaneEnvironment,
              _timeoutUtility, _namedValueService, _errorRouter)

void BlockUntilCorvaneEnvironmentReadyInitializable::Initialize(Larkhill::Callback<> onInitialized) {
    if (_corvaneEnvironment->IsCorvaneEnvironmentReady()) return onInitialized();
    _onInitialized = std::move(onInitialized);
    StartWaiting();
}

void BlockUntilCorvaneEnvironmentReadyInitializable::Retry(Larkhill::Callback<> onRetryComplete,
                                                           const TallowError&) {
    // Leaves _onInitialized as Initialize stored it, so a wait that succeeds after a retry still
    // ends the step.
    _onRetryComplete = std::move(onRetryComplete);
    StartWaiting();
}

// Starts two things that can end the wait, the SDK's notification and a timer. Both lead to
// StopWaiting, which cancels whichever is left.
void BlockUntilCorvaneEnvironmentReadyInitializable::StartWaiting() {
    _listener = std::make_shared<KestrelBridge_NotificationListener>(
        [this](const std::string&, const KestrelDictionary&, const NotificationListenerHandle&) {
            StopWaiting();
        });
    KestrelBridge_NotificationCenter::RegisterListener(
        "kestrel.environment.notification.startup_requests_finished", _listener);
    const float seconds = _namedValueService->FloatValue(NamedFloats::CorvaneEnvironmentWaitTimeForReady);
    _timeout = _timeoutUtility->StartTimeout(TimeSpan::FromSeconds(seconds), [this] { StopWaiting(); });
}

void BlockUntilCorvaneEnvironmentReadyInitializable::UnregisterCorvaneEnvironmentReadyListener() {
    // Empties _listener in the same move, so a second call does nothing. That matters because the
    // method is public and StopWaiting calls it too.
    if (_listener) KestrelBridge_NotificationCenter::UnregisterListener(std::exchange(_listener, nullptr));
}

void BlockUntilCorvaneEnvironmentReadyInitializable::StopWaiting() {
    // Reports the retry as finished before the outcome is known, so a renewed failure reaches the
    // router as a new error and not as part of the old retry.
    _onRetryComplete();
    UnregisterCorvaneEnvironmentReadyListener();
    _timeout.Stop();
    // Asks the environment again instead of relying on what ended the wait. A time-out still lets
    // the boot go on if the environment has become ready, and a notification without readiness
    // counts as an error.
    if (_corvaneEnvironment->IsCorvaneEnvironmentReady()) return _onInitialized();
    // The error carries this step as its retryable object, through which Retry can start another
    // wait. Until a wait succeeds, the boot stays here.
    _errorRouter->OnError(
        TallowError::Builder(ClientErrorCode::CorvaneEnvironmentNotReady, "Corvane Environment not ready")
            .SetRetryableObject(*this));
}

INJECT_FIELDS(BlockUntilAgeComplianceStatusIsAvailable, Larkhill::Object, _gameEventManager, _ageCompliance)

void BlockUntilAgeComplianceStatusIsAvailable::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    Subscribe<&BlockUntilAgeComplianceStatusIsAvailable::OnStatusChanged>(
        _gameEventManager, GameEvents::AgeCompliance::AgeComplianceStatusChanged, this);
    // Comes after the subscription, so that a status broadcast during this call isn't lost.
    _ageCompliance->Initialize();
}

void BlockUntilAgeComplianceStatusIsAvailable::OnStatusChanged(AgeComplianceStatus) {
    _gameEventManager->Unsubscribe(this);
    // Before the gate, the boot waits for the answer to the request but goes on whatever its
    // result is. After the gate, the same request is sent without waiting for it.
    if (!_ageCompliance->HasPassedAgeGate())
        return _ageCompliance->RequestRequirements([this](bool) { _onInitialized(); });
    _ageCompliance->RequestRequirements({});
    _onInitialized();
}

INJECT_FIELDS(LoadAgeGateUiDataIntializable, Larkhill::Object, _ageCompliance, _assetManager,
              _ageGateUiDataProvider)

void LoadAgeGateUiDataIntializable::Initialize(Larkhill::Callback<> onInitialized) {
    if (_ageCompliance->HasPassedAgeGate()) return onInitialized();
    // Serves two cases: the asset fails to load, or it loads but holds no AgeGateUiData. It logs
    // and leaves onInitialized uncalled, which is what stops the boot.
    const auto block = [](const ResourceError&) {
        TallowLog::Error(
            LogCategory::Assets,
            "AgeGate assets not loading is a critical failure. Please check for scriptable object "
            "data.AgeGateUiData in project. Blocking the boot flow");
    };
    auto keep = [this, block, onInitialized = std::move(onInitialized)](ResourceHandle handle) mutable {
        const auto data = handle.Resource<AgeGateUiData>();
        if (!data) return block({});
        // Passes the data on while the handle still holds the resource, and only then releases it.
        _ageGateUiDataProvider->SetData(*data);
        handle.Release();
        onInitialized();
    };
    _assetManager->GetAsset("data.AgeGateUiData", std::move(keep), block);
}

INJECT_FIELDS(ShowAgeGateInitializable, Larkhill::Object, _ageCompliance, _screenOpener, _gameEventManager,
              _loadingScreenController, _funnelTelemetryDispatcher, _bootModel, _namedValueService,
              _loadTimeRecorder, _performanceMetrics)

void ShowAgeGateInitializable::Initialize(Larkhill::Callback<> onInitialized) {
    // Ends the measurement before the gate opens, so that the time the player spends on the gate
    // doesn't count as loading. The result is kept until OnLoadingScreenShown can send it.
    if (!_loadTimeRecorder->WasAgeGatePreviouslyPassed())
        _bootToAgeGateMonitor = _loadTimeRecorder->FinishRecordingFirstBootToAgeGateLoadTime();
    if (_ageCompliance->HasPassedAgeGate()) return onInitialized();
    _bootModel->MarkAgeGateShown();
    _funnelTelemetryDispatcher->OnInstallComplete();
    _onInitialized = std::move(onInitialized);
    Subscribe<&ShowAgeGateInitializable::OnStatusChanged>(
        _gameEventManager, GameEvents::AgeCompliance::AgeComplianceStatusChanged, this);
    _screenOpener->Open("enter_age_gate");
}

void ShowAgeGateInitializable::OnStatusChanged(AgeComplianceStatus) {
    _gameEventManager->Unsubscribe(this);
    // The rest of the step waits until the loading screen covers the gate.
    _loadingScreenController->ShowLoadingScreen(LoadingScreenType::Default,
                                                [this] { OnLoadingScreenShown(); });
    // Counts the gate as completed whatever age was entered, so it stays outside the check in
    // OnLoadingScreenShown.
    _funnelTelemetryDispatcher->OnAgeGateCompleted();
}

void ShowAgeGateInitializable::OnLoadingScreenShown() {
    // A player who may not play gets no "passed" event and no measurements, but the step still
    // ends. That lets the boot reach ShowAgeNonComplianceErrorInitializable, which turns the
    // player away.
    if (_namedValueService->IsEnabled(NamedThrottles::AllowUnderageEnabled) || _ageCompliance->IsOfAge()) {
        _gameEventManager->Broadcast(GameEvents::AgeCompliance::OnAgeGatePassed);
        if (_bootToAgeGateMonitor)
            _performanceMetrics->SendStandaloneTelemetry(
                Brindle::PerformanceMetricMonitorLabels::MetaNavigation, _bootToAgeGateMonitor.get(),
                {{"key", _bootToAgeGateMonitor->Name}});
        // Starts only now, so that the load time up to the town leaves out the time spent on the
        // gate.
        _loadTimeRecorder->StartRecordingFirstBootFromAgeGateToTownLoadTime();
    }
    _onInitialized();
}

INJECT_FIELDS(ShowAgeNonComplianceErrorInitializable, Larkhill::Object, _ageCompliance, _popupService,
              _loadingScreenController, _namedValueService)

void ShowAgeNonComplianceErrorInitializable::Initialize(Larkhill::Callback<> onInitialized) {
    const bool allowsUnderage = _namedValueService->IsEnabled(NamedThrottles::AllowUnderageEnabled);
    // Being of age is enough by itself. A child who has passed the gate gets through while the
    // throttle is on and gets the dialog while it is off.
    if ((allowsUnderage && _ageCompliance->HasPassedAgeGate()) || _ageCompliance->IsOfAge())
        return onInitialized();
    // Argument 0 is a line break followed by 45 spaces, which puts the later values on indented
    // lines of their own.
    TallowLog::Error(
        LogCategory::Notifications,
        fmt::format("_ageCompliance.HasPassedAgeGate(): {1}{0}_ageCompliance.IsOfAge(): {2}{0}"
                    "underAgeEnabled: {3}{0}Stack Trace: {4}",
                    "\n" + std::string(45, ' '), _ageCompliance->HasPassedAgeGate(),
                    _ageCompliance->IsOfAge(), allowsUnderage, Larkhill::StackTrace::Current().ToString()));
    _loadingScreenController->ShowLoadingScreen();
    _popupService->DisplaySystemDialog(
        {.Title = "GENERIC_ACCESS_DENIED", .Message = "GENERIC_AGE_NONCOMPLIANCE_ERROR_MESSAGE"},
        {{"GENERIC_OK", [] { ExitUtil::CleanExit(); }}});
}

}  // namespace Tallow
