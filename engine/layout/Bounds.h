#pragma once

#include "engine/math/Rect.h"

namespace Engine {

class SceneObject;

// The upright box around an object's own rectangle, in the units of another.
Rect BoundsWithin(const SceneObject& frame, const SceneObject& object);

}  // namespace Engine
