#pragma once

#include <memory>
#include <optional>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/telemetry/performance/PerformanceMonitor.h"

namespace Tallow {
class GameEventManager;
class IFrameEventNotifierSystem;
}  // namespace Tallow

namespace Brindle {

class BackendPerformanceMetricsTelemetryDispatcherHelper;
class CsvPerformanceMetricsTelemetryDispatcher;

using MonitorPointer = std::shared_ptr<PerformanceMonitor>;

// Creates monitors, which each measure a named period, and reports them when they are stopped. Before
// Initialize, the functions for monitors only log an error. While "PerformanceMetricsEnabled" is off,
// CreateMonitor always returns the same idle monitor.
class PerformanceMetricsWrapper final : public Larkhill::Object,
                                        public Tallow::IInitializable,
                                        public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    PerformanceMetricsWrapper();
    ~PerformanceMetricsWrapper() override;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    bool IsInitialized() const { return _mode != Mode::Uninitialized; }
    void OnAppReset() override { CleanUp(); }

    // Starts and returns a new monitor. Returns null if a monitor with the same label is running already, and
    // before Initialize.
    MonitorPointer CreateMonitor(MetricType type, const std::string& label, size_t size);
    std::vector<MonitorPointer> GetActiveMonitors() const;
    std::optional<PerformanceStats> StopMonitor(const std::string& label, bool sendTelemetry,
                                                const PerformanceMetricEventParameters& parameters = {});
    // Reports a monitor that the caller has created and finalized.
    void SendStandaloneTelemetry(const std::string& label, const PerformanceMonitor* monitor,
                                 const PerformanceMetricEventParameters& parameters);
    void CleanUp();

  private:
    enum class Mode { Uninitialized, Disabled, Enabled };

    bool CheckInitialized() const;
    bool IsBackendTelemetryEnabled() const;
    void UpdateStatusForThrottle();
    void OnThrottleStatusToggled(const Tallow::NamedValueMap<Tallow::ThrottleStatus>&);
    void OnUpdate();
    void Report(const std::string& label, const PerformanceMonitor& monitor, bool toBackend,
                const PerformanceMetricEventParameters& parameters);

    Tallow::INamedValueService* _namedValues = nullptr;
    Tallow::IFrameEventNotifierSystem* _frames = nullptr;
    Tallow::GameEventManager* _gameEvents = nullptr;
    BackendPerformanceMetricsTelemetryDispatcherHelper* _backend = nullptr;
    Mode _mode = Mode::Uninitialized;
    MonitorPointer _nullMonitor;
    std::vector<MonitorPointer> _activeMonitors;
    FpsMetricCollector _fps;
    int32_t _currentFrameCounter = 0;
    std::unique_ptr<CsvPerformanceMetricsTelemetryDispatcher> _file;  // null unless the settings enable it
};

}  // namespace Brindle
