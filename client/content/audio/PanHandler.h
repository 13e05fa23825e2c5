#pragma once

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"

// Calculates how far to the left or right a sound of the battle is heard. The results are values for
// AudioRTPCList::COMBAT_PANNING_LOCATION: -100 at the left edge of the view, 100 at the right edge, and a
// little more beyond the edges.
namespace Tallow::PanHandler {

inline constexpr float MAX_PAN_ABSOLUTE_VALUE = 125;

inline float ScalePan(float value, float min, float max) {
    return std::clamp((value - min) * 200 / (max - min) - 100, -MAX_PAN_ABSOLUTE_VALUE,
                      MAX_PAN_ABSOLUTE_VALUE);
}

inline float SetPanWithMinMaxValues(const Engine::SceneObject* object, float min, float max) {
    return object ? ScalePan(object->Position().x, min, max) : 0;
}

inline float SetPanWithCameraView(const Engine::SceneObject* object, const Engine::Camera* camera) {
    return object && camera
               ? ScalePan(camera->WorldToScreen(object->Position()).x, 0, Engine::Screen::Width())
               : 0;
}

}  // namespace Tallow::PanHandler
