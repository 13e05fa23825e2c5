#pragma once

#include <cmath>
#include <numbers>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"

namespace Tallow {

// Returns the rotation for something that is drawn pointing right, so that it points in this direction on the
// screen.
inline Engine::Quaternion TurnedTowards(Engine::Vector2 direction) {
    if (direction == Engine::Vector2()) return {};
    const float degrees = std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>;
    return Engine::Quaternion::AngleAxis(degrees, {0, 0, 1});
}

}  // namespace Tallow
