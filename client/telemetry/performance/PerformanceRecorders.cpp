#include "client/telemetry/performance/PerformanceRecorders.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/LocaleUtils.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/remotelog/HttpKitContextLogger.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"

namespace Tallow {

namespace Labels = Brindle::PerformanceMetricMonitorLabels;
namespace Keys = Brindle::PerformanceMetricsTelemetryKeys;
using Brindle::MonitorPointer;

namespace {

MonitorPointer StartTiming(const char* label) {
    return std::make_shared<Brindle::PerformanceMonitor>(label, Brindle::MetricType::TimeOnly, 0);
}

}  // namespace

INJECT_FIELDS(BootLoadTimePerformanceMetricRecorder, Larkhill::Object, _kestrelTags, _namedValues)

void BootLoadTimePerformanceMetricRecorder::Initialize(Larkhill::Callback<> onInitialized) {
    _wasAgeGatePreviouslyPassed =
        _kestrelTags->IsAgeVerified() || _namedValues->IsDisabled(NamedThrottles::AgeGateEnabled);
    const char* label = _wasAgeGatePreviouslyPassed ? Labels::FullBootToTown : Labels::FirstBootToAgeGate;
    _bootMonitors = {{label, StartTiming(label)}};
    onInitialized();
}

MonitorPointer BootLoadTimePerformanceMetricRecorder::FinishRecordingFirstBootToAgeGateLoadTime() {
    return Finish(Labels::FirstBootToAgeGate);
}

void BootLoadTimePerformanceMetricRecorder::StartRecordingFirstBootFromAgeGateToTownLoadTime() {
    _bootMonitors[Labels::FirstBootFromAgeGateToTown] = StartTiming(Labels::FirstBootFromAgeGateToTown);
}

MonitorPointer BootLoadTimePerformanceMetricRecorder::FinishRecordingBootToTownLoadTime() {
    return Finish(_wasAgeGatePreviouslyPassed ? Labels::FullBootToTown : Labels::FirstBootFromAgeGateToTown);
}

MonitorPointer BootLoadTimePerformanceMetricRecorder::Finish(const std::string& label) {
    const auto found = _bootMonitors.find(label);
    if (found == _bootMonitors.end()) return nullptr;
    found->second->FinalizePerformanceStats();
    return found->second;
}

INJECT_FIELDS(RequestRecorder, Larkhill::Object, _metrics, _gameEvents)

void RequestRecorder::OnAppReset() {
    _earlyNetworkRequests.clear();
    _gameEvents->Unsubscribe(this);
}

void RequestRecorder::WaitForMetrics() {
    Subscribe<&RequestRecorder::SendKeptReports>(
        _gameEvents, GameEvents::PerformanceMetrics::OnPerformanceMetricsInitialized, this);
}

void RequestRecorder::Send(MonitorPointer monitor, Brindle::PerformanceMetricEventParameters parameters) {
    monitor->FinalizePerformanceStats();
    _earlyNetworkRequests.emplace_back(std::move(monitor), std::move(parameters));
    // The metrics may have been initialized before this recorder subscribed to
    // OnPerformanceMetricsInitialized. Then that event does not come any more, so send the reports now.
    if (_metrics->IsInitialized()) SendKeptReports();
}

void RequestRecorder::SendKeptReports() {
    for (const auto& [monitor, parameters] : std::exchange(_earlyNetworkRequests, {}))
        _metrics->SendStandaloneTelemetry(monitor->Name, monitor.get(), parameters);
}

INJECT_FIELDS(HttpKitPerformanceMetricRecorder, RequestRecorder, _requests)

void HttpKitPerformanceMetricRecorder::Initialize(Larkhill::Callback<> onInitialized) {
    WaitForMetrics();
    Larkhill::Subscribe<&HttpKitPerformanceMetricRecorder::CreateNetworkRequestMonitor>(
        _requests->AttemptSent, this);
    Larkhill::Subscribe<&HttpKitPerformanceMetricRecorder::SendNetworkRequestTelemetry>(
        _requests->AttemptFinished, this);
    onInitialized();
}

void HttpKitPerformanceMetricRecorder::CreateNetworkRequestMonitor(const HttpKitRequestTracker& tracker) {
    _attempts[tracker.Id] = StartTiming(Labels::NetworkRequest);
}

void HttpKitPerformanceMetricRecorder::SendNetworkRequestTelemetry(const HttpKitRequestTracker& tracker,
                                                                   const NetworkResponse& response) {
    const auto attempt = _attempts.extract(tracker.Id);
    if (!attempt) return;
    constexpr const char* kStatusNames[] = {"Success", "Fail", "Aborted"};
    Send(attempt.mapped(), {{Keys::HttpCall, tracker.OriginalNetworkRequest->UriForLogs().AbsolutePath()},
                            {Keys::HttpStatus, kStatusNames[static_cast<int>(response.Status)]},
                            {Keys::HttpCode, std::to_string(response.HttpResponseCode)}});
    const Brindle::PerformanceStats& stats = attempt.mapped()->Stats();
    if (response.Status != ResponseStatus::Success)
        HttpKitContextLogger::LogFailedRequestWithContext(tracker, stats.StartTime, stats.EndTime,
                                                          LocaleUtils::GeoIpCountryCode);
}

void EngineWebRequestPerformanceMetricRecorder::Initialize(Larkhill::Callback<> onInitialized) {
    WaitForMetrics();
    onInitialized();
}

void EngineWebRequestPerformanceMetricRecorder::OnTransferStarted(const std::string& address) {
    if (address.starts_with("https://"))
        _ongoingAssetRequests.try_emplace(address, StartTiming(Labels::EngineWebRequest));
}

void EngineWebRequestPerformanceMetricRecorder::OnTransferEnded(const std::string& address,
                                                                bool hasSucceeded) {
    if (const auto transfer = _ongoingAssetRequests.extract(address); transfer && hasSucceeded)
        Send(transfer.mapped(), {{Keys::AssetBundle, address.substr(address.rfind('/') + 1)}});
}

}  // namespace Tallow
