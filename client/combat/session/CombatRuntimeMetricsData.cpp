#include "client/combat/session/CombatRuntimeMetricsData.h"

#include <algorithm>

#include "combat/schemas/shared/GameInitState.pb.h"

namespace Tallow {

CombatRuntimeMetricsData::CombatRuntimeMetricsData(const MetricsData& metrics)
    : TotalPlayTime(metrics.TimingData().TotalPlayTime()),
      TotalTimeSinceBattleStart(metrics.TimingData().TotalTimeSinceBattleStart()) {
    const auto& attempts = metrics.AttemptsPerStage();
    std::copy_n(attempts.begin(), std::min<size_t>(attempts.size(), Attempts.size()), Attempts.begin());
}

void CombatRuntimeMetricsData::IncrementAttempts(int32_t stageIndex) {
    if (stageIndex >= 0 && stageIndex < std::ssize(Attempts)) ++Attempts[stageIndex];
}

}  // namespace Tallow
