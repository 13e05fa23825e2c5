#pragma once

#include "sim/core/runtime/FixedPoint.h"

namespace TallowSimCoreLib::Game::AngleUtil {

constexpr FixedPoint ToRadians(FixedPoint degrees) { return degrees * FixedPoint::Pi / 180; }

inline constexpr FixedPoint TotalDegreesInRadians = ToRadians(360);
inline constexpr FixedPoint NinetyDegreesInRadians = ToRadians(90);

}  // namespace TallowSimCoreLib::Game::AngleUtil
