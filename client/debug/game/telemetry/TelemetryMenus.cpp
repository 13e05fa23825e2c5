#include "client/debug/game/telemetry/TelemetryMenus.h"

#include "client/debug/game/namedvalues/NamedValuesDebugMenu.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"

namespace Tallow {

namespace {

// All players of the device share this preference, because it is read before the player is known.
constexpr const char* kOverrideAnalyticsKey = "OVERRIDE_BACKEND_ANALYTICS_REPORTING";

Tracking::BeaconSurveyEvent TestSurveyEvent() {
    return Tracking::BeaconSurveyEvent("Debug Beacon Event", "BEACON_DEMO", "sent");
}

AttributionEvent TestAttributionEvent() {
    using Builder = AttributionEventParametersBuilder;
    return {"test_event",
            Builder::Create()
                .String("test_string", "test_string_value")
                .Int("test_int", 1337)
                .Object("test_object", Builder::Create().String("test_nested", "test_nested_value").Build())
                .Build()};
}

}  // namespace

INJECT_FIELDS(KestrelTelemetryDebugMenu, Larkhill::Object, _kestrelTracking)

void KestrelTelemetryDebugMenu::SetUp() {
    namespace Paths = TallowDebugMenuPaths::KestrelTelemetry;
    Register(this, Paths::LogCustomEvent, [this] { _kestrelTracking->LogEvent(TestSurveyEvent()); });
    Register(this, Paths::LogCustomQvProbeEvent,
             [this] { _kestrelTracking->LogEventForQvProbe(TestSurveyEvent()); });
}

INJECT_FIELDS(AttributionSdkDebugManager, Larkhill::Object, _attributionSdkWrapper)

void AttributionSdkDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Attribution;
    Register(this, Paths::ApiKey, [this] { return DescribeSecret(_attributionSdkWrapper->ApiKey()); });
    Register(this, Paths::ApiSecret, [this] { return DescribeSecret(_attributionSdkWrapper->ApiSecret()); });
    Register(this, Paths::SendTestEvent,
             [this] { _attributionSdkWrapper->ReportEvent(TestAttributionEvent()); });
}

INJECT_FIELDS(BackendAnalyticsDebugManager, Larkhill::Object, _backendAnalyticsWrapper, _localPrefs)

void BackendAnalyticsDebugManager::SetUp() {
    if (_localPrefs->Shared().GetBool(kOverrideAnalyticsKey)) OverrideBackendAnalyticsReporting();

    namespace Paths = TallowDebugMenuPaths::BackendAnalytics;
    Register(this, Paths::LogTestEvent, [this] { _backendAnalyticsWrapper->LogEvent("tallow_test_event"); });
    Register(this, Paths::OverrideReporting,
             &BackendAnalyticsDebugManager::OverrideBackendAnalyticsReporting);
    Register(this, Paths::Info, [this] {
        return "Is Allowed to Send: " +
               Brindle::DebugMenu::ToText(_backendAnalyticsWrapper->IsAllowedToSendEvent()) + '\n';
    });
}

void BackendAnalyticsDebugManager::OverrideBackendAnalyticsReporting() {
    _backendAnalyticsWrapper->SetAnalyticsEnabled(true);
    _localPrefs->Shared().SetBool(kOverrideAnalyticsKey, true);
}

INJECT_FIELDS(PerformanceMetricsDebugManager, Larkhill::Object, _performanceMetrics)

void PerformanceMetricsDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PerformanceMetrics;
    using Brindle::PerformanceMetricMonitorLabels::DebugFps;
    constexpr size_t kSamples = 100;
    Register(this, Paths::ShowActiveMonitors, &PerformanceMetricsDebugManager::DisplayAllMonitors);
    Register(this, Paths::DebugFpsOn,
             [this] { _performanceMetrics->CreateMonitor(Brindle::MetricType::Fps, DebugFps, kSamples); });
    Register(this, Paths::DebugFpsOff, [this] { _performanceMetrics->StopMonitor(DebugFps, false); });
}

std::string PerformanceMetricsDebugManager::DisplayAllMonitors() const {
    std::string text;
    for (const Brindle::MonitorPointer& monitor : _performanceMetrics->GetActiveMonitors())
        text += monitor->ToString();
    return text;
}

}  // namespace Tallow
