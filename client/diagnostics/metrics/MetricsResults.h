#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Larkhill {

using MetricsTexts = std::vector<std::string>;

// Times are in milliseconds of the Metrics' stopwatch.
struct EventResult {
    std::string Id;
    int64_t Timestamp = 0, Duration = 0;
    MetricsTexts Meta, Tags;
};

// A timer adds two results: the first when it starts, with its meta, and the second when it ends, with its
// duration.
struct TimerEventResult : EventResult {
    uint16_t Depth = 0;
    bool EndEvent = false;
};

struct FPSEventResult : EventResult {
    int32_t AvgFPS = 0, MaxFPS = 0, MinFPS = 0, FrameCount = 0;
};

struct HitchRateEventResult : EventResult {
    double CurrentHitchRate = 0, AverageHitchRate = 0, MinHitchRate = 0, MaxHitchRate = 0;  // per second
    int64_t LongestHitch = 0, HitchCount = 0;
};

struct MemoryEventResult : EventResult {
    int32_t AvgUsage = 0, MaxUsage = 0, MinUsage = 0;  // mebibytes
    int32_t SampleCount = 0;
};

struct CounterEventResult : EventResult {
    uint32_t Count = 0;
};

struct ValueEventResult : EventResult {
    int32_t Value = 0;
};

struct ConfigEventResult : EventResult {
    std::string Value;
};

// Rounds to the nearest integer, and a half to the even neighbour. Returns INT32_MAX if the value does not
// fit, even if it is negative.
int32_t DoubleToInt(double value);

}  // namespace Larkhill
