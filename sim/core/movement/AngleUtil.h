#pragma once

#include "sim/core/runtime/FixedPoint.h"

namespace TallowSimCoreLib::Game::AngleUtil {

constexpr FixedPoint ToRadians(FixedPoint degrees) { return degrees * FixedPoint::Pi / 180; }

}  // namespace TallowSimCoreLib::Game::AngleUtil
