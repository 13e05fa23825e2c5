#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "engine/math/Rect.h"

namespace Tallow {

enum class SafeAreaTracking { None, Normal, Symmetric };

// The insets that notches and bars take, as fractions of the screen. The insets at the left and at the bottom
// (xMin, yMin) are positive, the insets at the right and at the top (xMax, yMax) are negative.
struct SafeAreaOffsets {
    float xMin = 0, yMin = 0, xMax = 0, yMax = 0;
};

namespace SafeAreaUtils {

SafeAreaOffsets CalculateSafeAreaPercentages(SafeAreaTracking tracking);
// Fits `object` into the safe area. `object` must fill its canvas.
void ApplySafeAreaToRectTransform(Engine::Rect safeArea, Engine::SceneObject& object, bool avoidLeftRight,
                                  bool avoidTopBottom);

}  // namespace SafeAreaUtils

// Keeps its object within the safe area.
class SafeAreaResizer final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_avoidLeftRightSafeAreas", &T::_avoidLeftRightSafeAreas);
        f("_avoidTopBottomSafeAreas", &T::_avoidTopBottomSafeAreas);
    }

    void OnFrame(float dt) override;

  private:
    bool _avoidLeftRightSafeAreas = true;
    bool _avoidTopBottomSafeAreas = true;
    Engine::Rect _previousSafeArea;
};

}  // namespace Tallow
