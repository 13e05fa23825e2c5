#pragma once

#include "client/diagnostics/metrics/MetricsResults.h"

// What the measurements that share a tag come to.
namespace MetricsInternal {

struct TimerTagResult {
    std::string Tag;
    int32_t EventCount = 0;
    int64_t LinearDuration = 0;    // while any of them ran
    int64_t ParallelDuration = 0;  // added up
};

// Of frame rates over frames, or of memory over samples.
struct SampledTagResult {
    std::string Tag;
    int32_t EventCount = 0, Avg = 0, Max = 0, Min = 0, TotalSampleCount = 0;
};

struct HitchRateTagResult {
    std::string Tag;
    int32_t EventCount = 0;
    double AvgHitchRate = 0;  // for each millisecond, unlike the other two
    double MaxHitchRate = 0, MinHitchRate = 0;
    int64_t HitchCount = 0;
    int32_t AvgLongestHitch = 0;
    int64_t MaxLongestHitch = 0, MinLongestHitch = 0;
};

std::vector<TimerTagResult> GetTimerTagResults();          // the longest first
std::vector<SampledTagResult> GetFPSTagResults();          // the slowest first
std::vector<SampledTagResult> GetMemoryTagResults();       // the smallest first
std::vector<HitchRateTagResult> GetHitchRateTagResults();  // the smoothest first

}  // namespace MetricsInternal
