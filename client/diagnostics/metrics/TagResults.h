#pragma once

#include "client/diagnostics/metrics/MetricsResults.h"

// Summaries of all measurements with the same tag.
namespace MetricsInternal {

struct TimerTagResult {
    std::string Tag;
    int32_t EventCount = 0;
    int64_t LinearDuration = 0;    // the time during which any of the timers ran
    int64_t ParallelDuration = 0;  // the sum of the timers' durations
};

// Summarizes either frame rates or memory use. For frame rates, TotalSampleCount is the number of frames.
struct SampledTagResult {
    std::string Tag;
    int32_t EventCount = 0, Avg = 0, Max = 0, Min = 0, TotalSampleCount = 0;
};

struct HitchRateTagResult {
    std::string Tag;
    int32_t EventCount = 0;
    double AvgHitchRate = 0;  // per millisecond, unlike MaxHitchRate and MinHitchRate, which are per second
    double MaxHitchRate = 0, MinHitchRate = 0;
    int64_t HitchCount = 0;
    int32_t AvgLongestHitch = 0;
    int64_t MaxLongestHitch = 0, MinLongestHitch = 0;
};

std::vector<TimerTagResult> GetTimerTagResults();          // the highest LinearDuration first
std::vector<SampledTagResult> GetFPSTagResults();          // the lowest Min first
std::vector<SampledTagResult> GetMemoryTagResults();       // the lowest Max first
std::vector<HitchRateTagResult> GetHitchRateTagResults();  // the lowest MaxHitchRate first

}  // namespace MetricsInternal
