#pragma once

#include "engine/math/Rect.h"

namespace Engine {

class SceneObject;

// Returns the smallest upright rectangle around the object's rectangle, in the units of `frame`.
Rect BoundsWithin(const SceneObject& frame, const SceneObject& object);

}  // namespace Engine
