/*
 * Stores the cascade config and derives the fill amount from it.
 */
#include "sim/core/scoring/CascadeUnitParameters.h"

#include "sim/core/runtime/FixedPoint.h"

namespace TallowSimCoreLib::Game {

void CascadeUnitParameters::SetData(const CascadeUnitConfig& config, const CascadeMeterData& data) {
    _config = &config;
    _fillAmount = config.FillAmount();
    // Rounds down: 50 times 1.5 gives 75, but 50 times 0.01 gives 0, which disables the meter.
    if (data.HasPointsToFillMultiplier())
        _fillAmount =
            (FixedPoint(_fillAmount) * FixedPoint::FromDouble(data.PointsToFillMultiplier())).Floor();
}

}  // namespace TallowSimCoreLib::Game
