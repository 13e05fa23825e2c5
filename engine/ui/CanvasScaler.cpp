#include "engine/ui/CanvasScaler.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/Canvas.h"

namespace Engine {

AUTHORED(CanvasScaler);

float CanvasScaler::ScaleFor(Vector2 screenSize) const {
    Vector2 scale = screenSize / ReferenceResolution;
    return std::min(scale.x, scale.y);
}

void CanvasScaler::OnEnabled() {
    if (auto* canvas = Object().Get<Canvas>()) canvas->FitToScreen();
}

}  // namespace Engine
