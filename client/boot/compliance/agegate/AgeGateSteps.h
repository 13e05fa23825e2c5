#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/util/IRetryableObject.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"
#include "engine/core/Routine.h"

// The steps by which the full boot finds out the player's age, in their order.
namespace Tallow {

class AgeGateUiDataProvider;
class BootLoadTimePerformanceMetricRecorder;
class BootModel;
class BootScreenOpener;
class FunnelTelemetryDispatcher;
class GameEventManager;
class IAgeCompliance;
class IAssetManager;
class IErrorRouter;
class IKestrelCorvaneEnvironment;
class INamedValueService;
class ITimeoutUtility;
class IUIPopupService;
class LoadingScreenController;
enum class AgeComplianceStatus : int32_t;

// Waits until the SDK's servers have responded, and offers a retry if that takes too long.
class BlockUntilCorvaneEnvironmentReadyInitializable final : public Larkhill::Object,
                                                             public IInitializable,
                                                             public IRetryableObject {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;
    void UnregisterCorvaneEnvironmentReadyListener();  // after this, only the time-out ends the wait

  private:
    void StartWaiting();
    void StopWaiting();

    const IKestrelCorvaneEnvironment* _corvaneEnvironment = nullptr;
    ITimeoutUtility* _timeoutUtility = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;

    Engine::RoutineHandle _timeout;
    NotificationListenerHandle _listener;
    Larkhill::Callback<> _onInitialized, _onRetryComplete;
};

// Waits for the result of the age check. If the age gate has yet to be shown, also waits for the player's
// country, on which the gate's texts depend.
class BlockUntilAgeComplianceStatusIsAvailable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnStatusChanged(AgeComplianceStatus status);

    GameEventManager* _gameEventManager = nullptr;
    IAgeCompliance* _ageCompliance = nullptr;
    Larkhill::Callback<> _onInitialized;
};

class LoadAgeGateUiDataIntializable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const IAgeCompliance* _ageCompliance = nullptr;
    IAssetManager* _assetManager = nullptr;
    AgeGateUiDataProvider* _ageGateUiDataProvider = nullptr;
};

class ShowAgeGateInitializable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnStatusChanged(AgeComplianceStatus status);
    void OnLoadingScreenShown();

    const IAgeCompliance* _ageCompliance = nullptr;
    BootScreenOpener* _screenOpener = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    FunnelTelemetryDispatcher* _funnelTelemetryDispatcher = nullptr;
    BootModel* _bootModel = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    BootLoadTimePerformanceMetricRecorder* _loadTimeRecorder = nullptr;
    Brindle::PerformanceMetricsWrapper* _performanceMetrics = nullptr;
    Brindle::MonitorPointer _bootToAgeGateMonitor;  // null if WasAgeGatePreviouslyPassed is true
    Larkhill::Callback<> _onInitialized;
};

// For a child who may not play, shows a dialog whose only button quits the game. The step then never ends.
class ShowAgeNonComplianceErrorInitializable final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    const IAgeCompliance* _ageCompliance = nullptr;
    IUIPopupService* _popupService = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};

}  // namespace Tallow
