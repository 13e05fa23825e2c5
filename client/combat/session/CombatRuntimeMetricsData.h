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

// How often and how long a battle was played; it goes on from what its start state says.
struct CombatRuntimeMetricsData {
    explicit CombatRuntimeMetricsData(const MetricsData& metrics);

    void SetAttempts(const MetricsData& metrics);
    void SetTiming(const TimingRecords& timing);
    bool HasAttempts(int32_t stageIndex) const;  // whether they are counted for that stage
    void IncrementAttempts(int32_t stageIndex);  // nothing for a stage that no battle has

    uint32_t TotalPlayTime = 0, TotalTimeSinceBattleStart = 0;             // seconds
    std::array<int32_t, 2> Attempts{};                                     // by stage
    std::shared_ptr<const Brindle::PerformanceStats> FpsPerformanceStats;  // none until the playing has ended
};

}  // namespace Tallow
