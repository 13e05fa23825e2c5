#include "client/telemetry/performance/PerformanceMetricsWrapper.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/telemetry/performance/PerformanceDispatchers.h"
#include "engine/core/Time.h"

namespace Brindle {

using namespace Tallow;

INJECT_FIELDS(PerformanceMetricsWrapper, Larkhill::Object, _namedValues, _frames, _gameEvents, _backend)

PerformanceMetricsWrapper::PerformanceMetricsWrapper() = default;
PerformanceMetricsWrapper::~PerformanceMetricsWrapper() = default;

void PerformanceMetricsWrapper::Initialize(Larkhill::Callback<> onInitialized) {
    UpdateStatusForThrottle();
    Larkhill::Subscribe<&PerformanceMetricsWrapper::OnThrottleStatusToggled>(
        _namedValues->ThrottleStatusesUpdated, this);
    _gameEvents->Broadcast(GameEvents::PerformanceMetrics::OnPerformanceMetricsInitialized);
    onInitialized();
}

MonitorPointer PerformanceMetricsWrapper::CreateMonitor(MetricType type, const std::string& label,
                                                        size_t size) {
    if (!CheckInitialized()) return nullptr;
    if (_mode == Mode::Disabled) return _nullMonitor;
    if (std::ranges::count(_activeMonitors, label, &PerformanceMonitor::Name) > 0) return nullptr;
    return _activeMonitors.emplace_back(
        std::make_shared<PerformanceMonitor>(label, type, type == MetricType::TimeOnly ? 0 : size));
}

std::vector<MonitorPointer> PerformanceMetricsWrapper::GetActiveMonitors() const {
    CheckInitialized();
    return _activeMonitors;
}

std::optional<PerformanceStats> PerformanceMetricsWrapper::StopMonitor(
    const std::string& label, bool sendTelemetry, const PerformanceMetricEventParameters& parameters) {
    if (!CheckInitialized()) return std::nullopt;
    if (_mode == Mode::Disabled) return _nullMonitor->Stats();
    const auto found = std::ranges::find(_activeMonitors, label, &PerformanceMonitor::Name);
    if (found == _activeMonitors.end()) return std::nullopt;
    const MonitorPointer monitor = *found;
    _activeMonitors.erase(found);
    monitor->FinalizePerformanceStats();
    Report(label, *monitor, sendTelemetry && IsBackendTelemetryEnabled(), parameters);
    return monitor->Stats();
}

void PerformanceMetricsWrapper::SendStandaloneTelemetry(const std::string& label,
                                                        const PerformanceMonitor* monitor,
                                                        const PerformanceMetricEventParameters& parameters) {
    if (!CheckInitialized() || _mode == Mode::Disabled || !IsBackendTelemetryEnabled()) return;
    if (monitor)
        Report(label, *monitor, true, parameters);
    else
        TallowLog::Error(LogCategory::System,
                         "[Performance Metrics] Tried to send an invalid standalone performance monitor.");
}

void PerformanceMetricsWrapper::CleanUp() {
    while (!_activeMonitors.empty())
        StopMonitor(std::string(_activeMonitors.front()->Name), false);
    Larkhill::Unsubscribe<&PerformanceMetricsWrapper::OnUpdate>(_frames->OnUpdated, this);
    _file.reset();
    _mode = Mode::Uninitialized;
}

bool PerformanceMetricsWrapper::CheckInitialized() const {
    if (!IsInitialized())
        TallowLog::Error(LogCategory::System,
                         "[Performance Metrics] Tried to access before initialized. Use game event "
                         "OnPerformanceMetricsInitialized as needed.");
    return IsInitialized();
}

bool PerformanceMetricsWrapper::IsBackendTelemetryEnabled() const {
    return _namedValues->IsEnabled(NamedThrottles::PerformanceMetricsBackendTelemetryEnabled);
}

void PerformanceMetricsWrapper::UpdateStatusForThrottle() {
    CleanUp();
    if (_namedValues->IsDisabled(NamedThrottles::PerformanceMetricsEnabled)) {
        _mode = Mode::Disabled;
        _nullMonitor = std::make_shared<PerformanceMonitor>(PerformanceMetricMonitorLabels::NullMonitor,
                                                            MetricType::Null, 0);
        return;
    }
    _mode = Mode::Enabled;
    _fps = {};
    _currentFrameCounter = 0;
    if (AppSettingsModel::Instance().EnableFilePerformanceMetricsProvider)
        _file = std::make_unique<CsvPerformanceMetricsTelemetryDispatcher>();
    Larkhill::Subscribe<&PerformanceMetricsWrapper::OnUpdate>(_frames->OnUpdated, this);
}

void PerformanceMetricsWrapper::OnThrottleStatusToggled(const NamedValueMap<ThrottleStatus>&) {
    if (IsInitialized() &&
        _namedValues->IsEnabled(NamedThrottles::PerformanceMetricsEnabled) != (_mode == Mode::Enabled))
        UpdateStatusForThrottle();
}

void PerformanceMetricsWrapper::OnUpdate() {
    constexpr int32_t kNumFramesPerUpdate = 10;
    _fps.Update(Engine::Time::Scale(), Engine::Time::RealDelta());
    if (++_currentFrameCounter < kNumFramesPerUpdate) return;
    _currentFrameCounter = 0;
    // Loops by index and copies each pointer, because a listener may stop a monitor.
    for (size_t i = 0; i < _activeMonitors.size(); ++i)
        if (const MonitorPointer monitor = _activeMonitors[i]; monitor->Type == MetricType::Fps)
            monitor->AddNewValue(_fps.GetCurrentValue());
}

void PerformanceMetricsWrapper::Report(const std::string& label, const PerformanceMonitor& monitor,
                                       bool toBackend, const PerformanceMetricEventParameters& parameters) {
    if (monitor.Type == MetricType::Null) return;
    if (_file) _file->Send(monitor.Type, label, monitor.Stats());
    // A battle may end before the first sample of its frame rate. Then there is nothing to report.
    const bool hasNoSample = monitor.Type == MetricType::Fps && monitor.Stats().EndTime == DateTime();
    if (toBackend && !hasNoSample)
        _backend->SendAnalyticsEvent(monitor.Type, label, monitor.Stats(), parameters);
}

}  // namespace Brindle
