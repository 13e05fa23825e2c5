/*
 * Registers the analytics and attribution classes with the injector, as part of TelemetryModule,
 * which installs this module. Classes bound from an interface are requested by that interface, the
 * others by their own type. A class that gets its fields by injection, such as
 * AttributionSdkInitialization, relies on the bindings of those field types.
 */
#include "client/telemetry/AnalyticsModule.h"

#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/battle/BattleSummaryOutputs.h"
#include "client/telemetry/economy/EconomyDispatchers.h"
#include "client/telemetry/milestones/MilestoneDispatchers.h"
#include "client/telemetry/performance/PerformanceDispatchers.h"
#include "client/telemetry/performance/PerformanceRecorders.h"

namespace Tallow {

void AnalyticsModule::Configure() {
    using namespace GroveNova::Telemetry;
    BindInterfaceFromTo<IBackendAnalyticsWrapper, BackendAnalyticsWrapper>();
    // The reporter logs through IBackendAnalyticsWrapper, so it depends on the binding above.
    BindInterfaceFromTo<IErrorTelemetryReporter, BackendTelemetryErrorReporter>();
    BindConcreteType<AttributionSdkWrapper>();
    // Reaches the SDK through the AttributionSdkWrapper bound above, so the two belong together.
    BindConcreteType<AttributionSdkInitialization>();
    BindConcreteType<AttributionTelemetryDispatcher>();
    BindConcreteType<LevelUpBackendTelemetryDispatcher>();

    BindConcreteType<Brindle::PerformanceMetricsWrapper>();
    BindConcreteType<Brindle::BackendPerformanceMetricsTelemetryDispatcherHelper>();
    BindConcreteType<BootLoadTimePerformanceMetricRecorder>();
    BindConcreteType<HttpKitPerformanceMetricRecorder>();
    BindInterfaceFromTo<IBundleTransferObserver, EngineWebRequestPerformanceMetricRecorder>();

    BindConcreteType<BattleTelemetryCollector>();
    BindConcreteType<BattleTelemetryPersister>();
    BindConcreteType<BattleTelemetryBackendDispatcher>();
    BindInterfaceFromTo<ICoinChangeObserver, ResourceChangeBackendTelemetryDispatcher>();
    // One binding serves both the class and IOfferTelemetry, so code can ask for either.
    BindConcreteType<OfferTelemetryBackendDispatcher>().AndShareBindingWith<IOfferTelemetry>();
}

}  // namespace Tallow
