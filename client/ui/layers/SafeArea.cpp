#include "client/ui/layers/SafeArea.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

AUTHORED(SafeAreaResizer);

SafeAreaOffsets SafeAreaUtils::CalculateSafeAreaPercentages(SafeAreaTracking tracking) {
    namespace Screen = Engine::Screen;
    const Engine::Rect safe = Screen::SafeArea();
    const auto width = static_cast<float>(std::max(Screen::Width(), 1));
    const auto height = static_cast<float>(std::max(Screen::Height(), 1));
    SafeAreaOffsets offsets{safe.Min().x / width, safe.Min().y / height, (safe.Max().x - width) / width,
                            (safe.Max().y - height) / height};
    if (tracking != SafeAreaTracking::Symmetric) return offsets;
    if (Screen::ScreenOrientation() == Screen::Orientation::Landscape)
        offsets.xMax = -offsets.xMin;
    else
        offsets.yMax = -offsets.yMin;
    return offsets;
}

void SafeAreaUtils::ApplySafeAreaToRectTransform(Engine::Rect safeArea, Engine::SceneObject& object,
                                                 bool avoidLeftRight, bool avoidTopBottom) {
    const Engine::Canvas* canvas = Engine::Canvas::RootOf(object);
    if (!canvas) return;
    const float perPixelX = avoidLeftRight ? 1 / canvas->ScaleFactor() : 0;
    const float perPixelY = avoidTopBottom ? 1 / canvas->ScaleFactor() : 0;
    const Engine::Vector2 min = safeArea.Min();
    const Engine::Vector2 max = safeArea.Max();
    object.SetOffsets(
        {min.x * perPixelX, min.y * perPixelY},
        {(max.x - Engine::Screen::Width()) * perPixelX, (max.y - Engine::Screen::Height()) * perPixelY});
}

void SafeAreaResizer::OnFrame(float) {
    const Engine::Rect safeArea = Engine::Screen::SafeArea();
    if (std::exchange(_previousSafeArea, safeArea) != safeArea)
        SafeAreaUtils::ApplySafeAreaToRectTransform(safeArea, Object(), _avoidLeftRightSafeAreas,
                                                    _avoidTopBottomSafeAreas);
}

}  // namespace Tallow
