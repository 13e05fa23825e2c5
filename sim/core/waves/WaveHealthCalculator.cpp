#include "sim/core/waves/WaveHealthCalculator.h"

#include "sim/core/combat/StatExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"

namespace TallowSimCoreLib::Game {

int32_t WaveHealthCalculator::GetWaveHealthPercent(GameContext& context) {
    const int32_t total = context.Unique<WaveStateComponent>().State().StallWaveHealthTotal();
    if (total == 0) return 0;

    int32_t standing = 0;
    for (GameEntity& unit : context.GetGroup(AllOf<WaveUnitComponent>()))
        standing += StatExtensions::GetCurrentStatValue(unit, HEALTH_STAT);
    return MathUtil::GetPercent(standing, total);
}

}  // namespace TallowSimCoreLib::Game
