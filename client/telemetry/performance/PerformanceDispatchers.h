#pragma once

#include <fstream>

#include "client/telemetry/performance/PerformanceMonitor.h"

namespace Tallow {
class IBackendAnalyticsWrapper;
class ICrashReportErrorReporter;
class INamedValueService;
}  // namespace Tallow

// Classes that write or send the results of performance measurements.
namespace Brindle {

// Writes measurements to a new "perf_metrics.csv" in the data folder.
class CsvPerformanceMetricsTelemetryDispatcher {
  public:
    CsvPerformanceMetricsTelemetryDispatcher();
    void Send(MetricType type, const std::string& label, const PerformanceStats& stats);

  private:
    std::ofstream _writer;
};

// Sends each measurement as an analytics event. If its duration is implausible, reports an error instead.
class BackendPerformanceMetricsTelemetryDispatcherHelper final : public Larkhill::Object {
    INJECTABLE();

  public:
    void SendAnalyticsEvent(MetricType type, const std::string& label, const PerformanceStats& stats,
                            const PerformanceMetricEventParameters& parameters);

  private:
    void ReportOutOfBounds(const PerformanceStats& stats, const PerformanceMetricEventParameters& parameters);

    Tallow::IBackendAnalyticsWrapper* _analytics = nullptr;
    const Tallow::INamedValueService* _namedValues = nullptr;
    Tallow::ICrashReportErrorReporter* _crashReports = nullptr;
};

}  // namespace Brindle
