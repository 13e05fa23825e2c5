// Writes the report files. Nothing in them is escaped, so the ".xml" files look like XML but may be invalid.

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cmath>
#include <cstring>
#include <fstream>

#include "client/diagnostics/metrics/Metrics.h"
#include "client/diagnostics/metrics/TagResults.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "engine/core/Log.h"
#include "engine/platform/DataPath.h"

namespace MetricsInternal {
namespace {

using namespace Larkhill;
using fmt::format;

// Rounds to two decimals. A half is rounded away from zero.
double Short(double value) { return std::round(value * 100) / 100; }

std::string CsvMeta(const EventResult& r) { return format("{}", fmt::join(r.Meta, ";")); }

std::string Attribute(const char* name, const MetricsTexts& texts) {
    return texts.empty() ? "" : format(R"( {}="{}")", name, fmt::join(texts, ","));
}
std::string MetaAndTags(const EventResult& r) {
    return Attribute("meta", r.Meta) + Attribute("tags", r.Tags);
}
std::string MetaOrBlank(const EventResult& r) { return r.Meta.empty() ? " " : Attribute("meta", r.Meta); }

std::string XMLTimerReport(const TimerEventResult& r) {
    std::string indent(r.Depth, '\t');
    if (!r.EndEvent) return format(R"({}<{} timestamp="{}"{}>)", indent, r.Id, r.Timestamp, MetaAndTags(r));
    return format(R"({}</{} timestamp="{}" duration="{}"{}>)", indent, r.Id, r.Timestamp, r.Duration,
                  MetaAndTags(r));
}
std::string CSVTimerReport(const TimerEventResult& r) {
    return r.EndEvent ? format("{},{},{},{},{}", r.Id, r.Timestamp, r.Duration, r.Depth, CsvMeta(r)) : "";
}
std::string XMLTimerTagReport(const TimerTagResult& r) {
    return format(R"(<{} event-count="{}" linear-duration="{}" parallel-duration="{}" />)", r.Tag,
                  r.EventCount, r.LinearDuration, r.ParallelDuration);
}
std::string CSVTimerTagReport(const TimerTagResult& r) {
    return format("{},{},{},{}", r.Tag, r.EventCount, r.LinearDuration, r.ParallelDuration);
}

std::string XMLFPSReport(const FPSEventResult& r) {
    return format(R"(<{} timestamp="{}" duration="{}" avg-fps="{}" min-fps="{}" max-fps="{}"{}/>)", r.Id,
                  r.Timestamp, r.Duration, r.AvgFPS, r.MinFPS, r.MaxFPS, MetaOrBlank(r));
}
std::string CSVFPSReport(const FPSEventResult& r) {
    return format("{},{},{},{},{},{},{}", r.Id, r.Timestamp, r.Duration, r.AvgFPS, r.MinFPS, r.MaxFPS,
                  CsvMeta(r));
}
std::string XMLFPSTagReport(const SampledTagResult& r) {
    return format(R"(<{} event-count="{}" avg-fps="{}" max-fps="{}" min-fps="{}" total-frame-count="{}" />)",
                  r.Tag, r.EventCount, r.Avg, r.Max, r.Min, r.TotalSampleCount);
}
std::string CSVSampledTagReport(const SampledTagResult& r) {
    return format("{},{},{},{},{},{}", r.Tag, r.EventCount, r.Avg, r.Max, r.Min, r.TotalSampleCount);
}

std::string XMLHitchRateReport(const HitchRateEventResult& r) {
    return format(R"(<{} timestamp="{}" duration="{}" avg-hitch-rate="{}" min-hitch-rate="{}" )"
                  R"(max-hitch-rate="{}" hitch-count="{}" longest-hitch="{}"{}/>)",
                  r.Id, r.Timestamp, r.Duration, Short(r.AverageHitchRate), Short(r.MinHitchRate),
                  Short(r.MaxHitchRate), r.HitchCount, r.LongestHitch, Attribute("meta", r.Meta));
}
std::string CSVHitchRateReport(const HitchRateEventResult& r) {
    return format("{},{},{},{},{},{},{},{},{}", r.Id, r.Timestamp, r.Duration, Short(r.AverageHitchRate),
                  Short(r.MinHitchRate), Short(r.MaxHitchRate), r.HitchCount, r.LongestHitch, CsvMeta(r));
}
std::string XMLHitchRateTagReport(const HitchRateTagResult& r) {
    return format(
        R"(<{} event-count="{}" avg-hitch-rate="{}" max-hitch-rate="{}" min-hitch-rate="{}" )"
        R"(hitch-count="{}" avg-longest-hitch="{}" max-longest-hitch="{}" min-longest-hitch="{}" />)",
        r.Tag, r.EventCount, r.AvgHitchRate, r.MaxHitchRate, r.MinHitchRate, r.HitchCount, r.AvgLongestHitch,
        r.MaxLongestHitch, r.MinLongestHitch);
}
std::string CSVHitchRateTagReport(const HitchRateTagResult& r) {
    return format("{},{},{},{},{},{},{},{},{}", r.Tag, r.EventCount, r.AvgHitchRate, r.MaxHitchRate,
                  r.MinHitchRate, r.HitchCount, r.AvgLongestHitch, r.MaxLongestHitch, r.MinLongestHitch);
}

std::string XMLMemoryReport(const MemoryEventResult& r) {
    return format(R"(<{} timestamp="{}" duration="{}" avg-usage="{}" max-usage="{}" min-usage="{}"{}/>)",
                  r.Id, r.Timestamp, r.Duration, r.AvgUsage, r.MaxUsage, r.MinUsage, MetaOrBlank(r));
}
std::string CSVMemoryReport(const MemoryEventResult& r) {
    return format("{},{},{},{},{},{},{}", r.Id, r.Timestamp, r.Duration, r.AvgUsage, r.MaxUsage, r.MinUsage,
                  CsvMeta(r));
}
std::string XMLMemoryTagReport(const SampledTagResult& r) {
    return format(
        R"(<{} event-count="{}" avg-usage="{}" max-usage="{}" min-usage="{}" total-sample-count="{}" />)",
        r.Tag, r.EventCount, r.Avg, r.Max, r.Min, r.TotalSampleCount);
}

std::string XMLCounterReport(const CounterEventResult& r) {
    return format(R"(<{} count="{}"{}>)", r.Id, r.Count, MetaAndTags(r));
}
std::string CSVCounterReport(const CounterEventResult& r) {
    return format("{},{},{}", r.Id, r.Count, CsvMeta(r));
}

constexpr auto XMLValueReport = [](const auto& r) {
    return format(R"(<{} value="{}"{}>)", r.Id, r.Value, MetaAndTags(r));
};
constexpr auto CSVValueReport = [](const auto& r) { return format("{},{},{}", r.Id, r.Value, CsvMeta(r)); };

template <auto results, auto line>
std::string Lines() {
    std::string text;
    for (const auto& result : results())
        if (std::string made = line(result); !made.empty()) text += made + '\n';
    return text;
}

struct Report {
    const char* fileName;
    const char* header;
    std::string (*lines)();
};

// clang-format off
constexpr Report kReports[] = {
    {"Timer-Metrics-Report.xml",     nullptr, Lines<Metrics::GetTimerResults, XMLTimerReport>},
    {"Timer-Metrics-Report.csv",     "Id,Timestamp,Duration,Depth,Meta", Lines<Metrics::GetTimerResults, CSVTimerReport>},
    {"Timer-Tag-Metrics-Report.xml", nullptr, Lines<GetTimerTagResults, XMLTimerTagReport>},
    {"Timer-Tag-Metrics-Report.csv", "Tag,EventCount,LinearDuration,ParallelDuration",
                                     Lines<GetTimerTagResults, CSVTimerTagReport>},

    {"FPS-Metrics-Report.xml",     nullptr, Lines<Metrics::GetFPSResults, XMLFPSReport>},
    {"FPS-Metrics-Report.csv",     "Id,Timestamp,Duration,AvgFPS,MinFPS,MaxFPS,Meta",
                                   Lines<Metrics::GetFPSResults, CSVFPSReport>},
    {"FPS-Tag-Metrics-Report.xml", nullptr, Lines<GetFPSTagResults, XMLFPSTagReport>},
    {"FPS-Tag-Metrics-Report.csv", "Tag,EventCount,AvgFPS,MaxFPS,MinFPS,TotalFrameCount",
                                   Lines<GetFPSTagResults, CSVSampledTagReport>},

    {"Hitch-Rate-Metrics-Report.xml",     nullptr, Lines<Metrics::GetHitchResults, XMLHitchRateReport>},
    {"Hitch-Rate-Metrics-Report.csv",     "Id,Timestamp,Duration,AvgHitchRate,MinHitchRate,MaxHitchRate,HitchCount,"
                                          "LongestHitch,Meta", Lines<Metrics::GetHitchResults, CSVHitchRateReport>},
    {"Hitch-Rate-Tag-Metrics-report.xml", nullptr, Lines<GetHitchRateTagResults, XMLHitchRateTagReport>},
    {"Hitch-Rate-Tag-Metrics-Report.csv", "Tag,EventCount,AvgHitchRate,MaxHitchRate,MinHitchRate,HitchCount,"
                                          "AvgLongestHitch,MaxLongestHitch,MinLongestHitch",
                                          Lines<GetHitchRateTagResults, CSVHitchRateTagReport>},

    {"Memory-Metrics-Report.xml",     nullptr, Lines<Metrics::GetMemoryResults, XMLMemoryReport>},
    {"Memory-Metrics-Report.csv",     "Id,Timestamp,Duration,AvgUsage,MaxUsage,MinUsage,Meta",
                                      Lines<Metrics::GetMemoryResults, CSVMemoryReport>},
    {"Memory-Tag-Metrics-Report.xml", nullptr, Lines<GetMemoryTagResults, XMLMemoryTagReport>},
    {"Memory-Tag-Metrics-Report.csv", "Tag,EventCount,AvgUsage,MaxUsage,MinUsage,TotalSampleCount",
                                      Lines<GetMemoryTagResults, CSVSampledTagReport>},

    {"Counter-Metrics-Report.xml", nullptr,         Lines<Metrics::GetCounterResults, XMLCounterReport>},
    {"Counter-Metrics-Report.csv", "Id,Count,Meta", Lines<Metrics::GetCounterResults, CSVCounterReport>},
    {"Value-Metrics-Report.xml",   nullptr,         Lines<Metrics::GetValueResults, XMLValueReport>},
    {"Value-Metrics-Report.csv",   "Id,Value,Meta", Lines<Metrics::GetValueResults, CSVValueReport>},
    {"Config-Metrics-Report.xml",  nullptr,         Lines<Metrics::GetConfigResults, XMLValueReport>},
    {"Config-Metrics-Report.csv",  "Id,Value,Meta", Lines<Metrics::GetConfigResults, CSVValueReport>},
};
// clang-format on

void LogReport(Engine::Log::Level level, const std::string& message) {
    using namespace Brindle::DateTimeExtension;
    const auto now = Tallow::DateTime::UtcNow();
    Engine::Log::Write(level, format("[ {} {} ] {}", To24HourShortString(now), ToIsoDate(now), message));
}

void WriteReport(const std::string& path, const std::string& text) {
    std::ofstream file(path, std::ios::binary);
    if (file << text << std::flush)
        LogReport(Engine::Log::Level::Info,
                  format("Metrics report written to file '{}' ( {} bytes )", path, text.size()));
    else
        LogReport(Engine::Log::Level::Error,
                  format("Exception writing metrics report to file '{}': {}", path, std::strerror(errno)));
}

}  // namespace
}  // namespace MetricsInternal

void Larkhill::Metrics::WriteReports() {
    std::filesystem::path folder = Engine::DataPath::Get() / "Metrics";
    // Don't throw, or else the player would see a fatal error. Each file that can't be written is logged
    // below.
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    for (const MetricsInternal::Report& report : MetricsInternal::kReports) {
        std::string header = report.header ? std::string(report.header) + '\n' : "";
        MetricsInternal::WriteReport(folder / report.fileName, header + report.lines());
    }
}
