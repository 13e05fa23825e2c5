#include "client/ui/layers/BoundedCanvasScaler.h"

#include <algorithm>

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(BoundedCanvasScaler);

Engine::Vector2 BoundedCanvasScaler::SafeAfeaContentScale() const {
    if (SafeAreaCompensation == SafeAreaTracking::None) return {1, 1};
    const SafeAreaOffsets offsets =
        _simulatedOffsets.value_or(SafeAreaUtils::CalculateSafeAreaPercentages(SafeAreaCompensation));
    return {offsets.xMin + 1 - offsets.xMax, offsets.yMin + 1 - offsets.yMax};
}

Engine::Vector2 BoundedCanvasScaler::CompensatedResolution() const {
    const Engine::Vector2 scale = SafeAfeaContentScale();
    return {ReferenceResolution.x * scale.x, ReferenceResolution.y * scale.y};
}

Engine::Vector2 BoundedCanvasScaler::MatchedAndFlex(Engine::Vector2 size) const {
    return MatchDimension == MatchDimensionSelection::MatchWidth ? size : Engine::Vector2{size.y, size.x};
}

float BoundedCanvasScaler::ScaleFor(Engine::Vector2 screenSize) const {
    const float flexReference = FlexReferenceResolution();
    const bool compensates = SafeAreaCompensation != SafeAreaTracking::None;
    const float minFlex = compensates ? flexReference : std::min(MinFlexSize, flexReference);
    const float maxFlex = std::max(MaxFlexSize, flexReference);
    const auto [matched, flex] = MatchedAndFlex(screenSize);
    return std::clamp(matched / MatchedReferenceResolution(), flex / maxFlex, flex / minFlex);
}

}  // namespace Tallow
