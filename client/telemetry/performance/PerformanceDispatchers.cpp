#include "client/telemetry/performance/PerformanceDispatchers.h"

#include <fmt/core.h>

#include "client/diagnostics/crash/CrashReportErrorReporter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "engine/platform/DataPath.h"

namespace Brindle {

using namespace Tallow;

namespace {

DateTime LocalTimeOf(DateTime time) {
    return time.Ticks == 0 ? time : TimeConversion::ToMutableLocalTime(time);
}

std::string TwelveHourClock(DateTime time) {
    const DateTime::Parts parts = LocalTimeOf(time).ToParts();
    return fmt::format("{:02}:{:02}:{:02}.{:03}", (parts.Hour + 11) % 12 + 1, parts.Minute, parts.Second,
                       time.Ticks / TimeSpan::TicksPerMillisecond % 1000);
}

std::string DateAndTime(DateTime time) { return DateTimeExtension::ToInvariantText(LocalTimeOf(time)); }

double GetUnixTimeStamp(DateTime time) {
    return static_cast<double>(TimeConversion::FromDateTimeToTimestamp(time));
}

}  // namespace

CsvPerformanceMetricsTelemetryDispatcher::CsvPerformanceMetricsTelemetryDispatcher()
    : _writer(Engine::DataPath::Get() / "perf_metrics.csv") {
    _writer << "Time Start, Time End, Duration (s), Type, Label, Lowest, Highest, Average, Std Dev"
            << std::endl;
    if (!_writer) TallowLog::Error(LogCategory::Telemetry, "Unable to write perf_metrics.csv");
}

void CsvPerformanceMetricsTelemetryDispatcher::Send(MetricType type, const std::string& label,
                                                    const PerformanceStats& stats) {
    _writer << fmt::format("{},{},{},{},{},{},{},{},{}", TwelveHourClock(stats.StartTime),
                           TwelveHourClock(stats.EndTime), stats.GetDuration(),
                           Larkhill::EnumUtil::ToString(type), label, stats.LowestValue, stats.HighestValue,
                           stats.FinalAverage, stats.FinalStandardDeviation)
            << std::endl;
}

INJECT_FIELDS(BackendPerformanceMetricsTelemetryDispatcherHelper, Larkhill::Object, _analytics, _namedValues,
              _crashReports)

void BackendPerformanceMetricsTelemetryDispatcherHelper::SendAnalyticsEvent(
    MetricType type, const std::string& label, const PerformanceStats& stats,
    const PerformanceMetricEventParameters& parameters) {
    const double duration = stats.GetDuration();
    if (duration < 0 || duration > _namedValues->IntValue(NamedInts::PerformanceMetricsDurationClamp))
        return ReportOutOfBounds(stats, parameters);

    AnalyticsParameters all = {{"start_time", GetUnixTimeStamp(stats.StartTime)},
                               {"end_time", GetUnixTimeStamp(stats.EndTime)},
                               {"duration", duration}};
    if (type == MetricType::Fps)
        all.insert(all.end(), {{"average", stats.FinalAverage},
                               {"stdv", stats.FinalStandardDeviation},
                               {"high", stats.HighestValue},
                               {"low", stats.LowestValue}});
    for (const auto& [key, value] : parameters)
        all.push_back({key, value});
    _analytics->LogEvent(label, std::move(all));
}

void BackendPerformanceMetricsTelemetryDispatcherHelper::ReportOutOfBounds(
    const PerformanceStats& stats, const PerformanceMetricEventParameters& parameters) {
    std::string text = fmt::format(
        "[Performance Metrics]A value was reported as out of bounds, skipping backend submission.\n"
        "Performance Stats: \naverage: {}\nstandard deviation: {}\nduration: {}\nhigh: {}\nlow: {}\n"
        "start_time: {}\nend_time: {}\n",
        stats.FinalAverage, stats.FinalStandardDeviation, stats.GetDuration(), stats.HighestValue,
        stats.LowestValue, DateAndTime(stats.StartTime), DateAndTime(stats.EndTime));
    for (const auto& [key, value] : parameters)
        text += key + ": " + value + "\n";
    TallowLog::Error(LogCategory::System, text);
    _crashReports->SubmitError(TallowError::Builder(ClientErrorCode::BackendOutOfBoundsError, text));
}

}  // namespace Brindle
