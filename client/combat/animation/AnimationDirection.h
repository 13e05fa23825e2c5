#pragma once

#include <optional>
#include <string_view>

#include "engine/math/Vector3.h"

namespace Tallow {

// East is +x, north +z.
enum class AnimationDirection { East, NorthEast, North, NorthWest, West, SouthWest, South, SouthEast };

namespace AnimationDirectionUtils {

float CalculateDegrees(Engine::Vector3 from, Engine::Vector3 to);  // from −180 to 180; ignores the height
AnimationDirection CalculateAnimationDirection(Engine::Vector3 from, Engine::Vector3 to);
std::optional<AnimationDirection> TryParseAnimationDirection(std::string_view text);  // "E", "NE", …

}  // namespace AnimationDirectionUtils
}  // namespace Tallow
