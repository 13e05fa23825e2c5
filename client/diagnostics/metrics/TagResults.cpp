#include "client/diagnostics/metrics/TagResults.h"

#include <algorithm>
#include <cmath>

#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/containers/LinkedHashMap.h"

namespace MetricsInternal {
namespace {

using namespace Larkhill;

// Returns one summary for each tag, sorted by `key`.
template <class Result, class Summarize, class Key>
auto ByTag(const std::vector<Result>& results, Summarize summarize, Key key) {
    LinkedHashMap<std::string, std::vector<Result>> tagged;
    for (const Result& result : results)
        for (const std::string& tag : result.Tags)
            tagged[tag].push_back(result);

    std::vector<std::invoke_result_t<Summarize, std::vector<Result>&>> summaries;
    for (auto& [tag, ofTag] : tagged) {
        auto& summary = summaries.emplace_back(summarize(ofTag));
        summary.Tag = tag;
        summary.EventCount = static_cast<int32_t>(ofTag.size());
    }
    std::ranges::stable_sort(summaries, {}, key);
    return summaries;
}

TimerTagResult SummarizeTimers(std::vector<TimerEventResult>& ends) {
    auto startOf = [](const TimerEventResult& end) { return end.Timestamp - end.Duration; };
    std::ranges::sort(ends, {}, startOf);
    TimerTagResult summary;
    int64_t countedUntil = INT64_MIN;
    for (const TimerEventResult& end : ends) {
        summary.ParallelDuration += end.Duration;
        summary.LinearDuration += std::max<int64_t>(end.Timestamp - std::max(startOf(end), countedUntil), 0);
        countedUntil = std::max(countedUntil, end.Timestamp);
    }
    return summary;
}

template <auto avg, auto max, auto min, auto samples, class Result>
SampledTagResult SummarizeSamples(std::vector<Result>& results) {
    SampledTagResult summary;
    double weightedSum = 0;
    for (const Result& result : results) {
        bool isFirstToTell = summary.Min < 1 && summary.Max < 1;
        summary.Min = isFirstToTell ? result.*min : std::min(summary.Min, result.*min);
        summary.Max = std::max(summary.Max, result.*max);
        summary.TotalSampleCount += result.*samples;
        weightedSum += static_cast<double>(result.*samples) * result.*avg;
    }
    if (summary.TotalSampleCount > 0) summary.Avg = DoubleToInt(weightedSum / summary.TotalSampleCount);
    return summary;
}

HitchRateTagResult SummarizeHitches(std::vector<HitchRateEventResult>& results) {
    auto least = [](auto soFar, auto value) { return soFar > 0 ? std::min(soFar, value) : value; };
    HitchRateTagResult summary;
    double duration = 0, longestHitches = 0;
    for (const HitchRateEventResult& result : results) {
        summary.MinLongestHitch = least(summary.MinLongestHitch, result.LongestHitch);
        summary.MaxLongestHitch = std::max(summary.MaxLongestHitch, result.LongestHitch);
        summary.MinHitchRate = least(summary.MinHitchRate, result.MinHitchRate);
        summary.MaxHitchRate = std::max(summary.MaxHitchRate, result.MaxHitchRate);
        summary.HitchCount += result.HitchCount;
        duration += result.Duration;
        longestHitches += result.LongestHitch;
    }
    if (duration >= 1) summary.AvgHitchRate = std::nearbyint(summary.HitchCount / duration * 100) / 100;
    summary.AvgLongestHitch = DoubleToInt(longestHitches / results.size());
    return summary;
}

}  // namespace

std::vector<TimerTagResult> GetTimerTagResults() {
    std::vector<TimerEventResult> ends = Metrics::GetTimerResults();
    std::erase_if(ends, [](const TimerEventResult& result) { return !result.EndEvent; });
    return ByTag(ends, SummarizeTimers,
                 [](const TimerTagResult& summary) { return -summary.LinearDuration; });
}

std::vector<SampledTagResult> GetFPSTagResults() {
    using R = FPSEventResult;
    return ByTag(Metrics::GetFPSResults(),
                 SummarizeSamples<&R::AvgFPS, &R::MaxFPS, &R::MinFPS, &R::FrameCount, R>,
                 &SampledTagResult::Min);
}

std::vector<SampledTagResult> GetMemoryTagResults() {
    using R = MemoryEventResult;
    return ByTag(Metrics::GetMemoryResults(),
                 SummarizeSamples<&R::AvgUsage, &R::MaxUsage, &R::MinUsage, &R::SampleCount, R>,
                 &SampledTagResult::Max);
}

std::vector<HitchRateTagResult> GetHitchRateTagResults() {
    return ByTag(Metrics::GetHitchResults(), SummarizeHitches, &HitchRateTagResult::MaxHitchRate);
}

}  // namespace MetricsInternal
