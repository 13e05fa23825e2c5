#pragma once

#include <array>
#include <cstdint>
#include <memory>

class MetricsData;
class TimingRecords;

namespace Brindle {
struct PerformanceStats;
}

namespace Tallow {

// How often and how long a battle was played. Continues from the values in the battle's start state.
struct CombatRuntimeMetricsData {
    explicit CombatRuntimeMetricsData(const MetricsData& metrics);

    void SetAttempts(const MetricsData& metrics);
    void SetTiming(const TimingRecords& timing);
    bool HasAttempts(int32_t stageIndex) const;  // true for stages 0 and 1: a battle has no others
    void IncrementAttempts(int32_t stageIndex);  // does nothing if there is no such stage

    uint32_t TotalPlayTime = 0, TotalTimeSinceBattleStart = 0;  // seconds
    std::array<int32_t, 2> Attempts{};                          // the number of attempts at each stage
    // Null until the playing phase has ended.
    std::shared_ptr<const Brindle::PerformanceStats> FpsPerformanceStats;
};

}  // namespace Tallow
