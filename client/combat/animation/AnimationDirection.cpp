#include "client/combat/animation/AnimationDirection.h"

#include <cmath>
#include <numbers>

namespace Tallow::AnimationDirectionUtils {
namespace {

struct Sector {
    AnimationDirection direction;
    std::string_view letters;
    float min, max;
};

// An angle on the border of two sectors belongs to the sector that is listed first.
constexpr Sector kSectors[] = {
    {AnimationDirection::East, "E", -22.5f, 22.5f},
    {AnimationDirection::NorthEast, "NE", 22.5f, 67.5f},
    {AnimationDirection::North, "N", 67.5f, 112.5f},
    {AnimationDirection::NorthWest, "NW", 112.5f, 157.5f},
    {AnimationDirection::West, "W", 157.5f, 180},
    {AnimationDirection::West, "W", -180, -157.5f},
    {AnimationDirection::SouthWest, "SW", -157.5f, -112.5f},
    {AnimationDirection::South, "S", -112.5f, -67.5f},
    {AnimationDirection::SouthEast, "SE", -67.5f, -22.5f},
};

}  // namespace

float CalculateDegrees(Engine::Vector3 from, Engine::Vector3 to) {
    return static_cast<float>(std::atan2(double{to.z - from.z}, double{to.x - from.x}) * 180 /
                              std::numbers::pi);
}

AnimationDirection CalculateAnimationDirection(Engine::Vector3 from, Engine::Vector3 to) {
    float degrees = CalculateDegrees(from, to);
    for (const Sector& sector : kSectors)
        if (sector.min <= degrees && degrees <= sector.max) return sector.direction;
    return AnimationDirection::East;
}

std::optional<AnimationDirection> TryParseAnimationDirection(std::string_view text) {
    for (const Sector& sector : kSectors)
        if (sector.letters == text) return sector.direction;
    return std::nullopt;
}

}  // namespace Tallow::AnimationDirectionUtils
