#include "client/combat/hud/model/CombatRuntimeMetricsData.h"

#include <algorithm>

#include "combat/schemas/shared/GameInitState.proto.h"

namespace Tallow {

CombatRuntimeMetricsData::CombatRuntimeMetricsData(const MetricsData& metrics) {
    SetAttempts(metrics);
    SetTiming(metrics.TimingData());
}

void CombatRuntimeMetricsData::SetAttempts(const MetricsData& metrics) {
    const auto& attempts = metrics.AttemptsPerStage();
    std::copy_n(attempts.begin(), std::min<size_t>(attempts.size(), Attempts.size()), Attempts.begin());
}

void CombatRuntimeMetricsData::SetTiming(const TimingRecords& timing) {
    TotalPlayTime = timing.TotalPlayTime();
    TotalTimeSinceBattleStart = timing.TotalTimeSinceBattleStart();
}

bool CombatRuntimeMetricsData::HasAttempts(int32_t stageIndex) const {
    return stageIndex >= 0 && stageIndex < std::ssize(Attempts);
}

void CombatRuntimeMetricsData::IncrementAttempts(int32_t stageIndex) {
    if (HasAttempts(stageIndex)) ++Attempts[stageIndex];
}

}  // namespace Tallow
