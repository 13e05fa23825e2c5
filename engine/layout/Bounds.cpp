#include "engine/layout/Bounds.h"

#include <algorithm>
#include <limits>

#include "engine/core/SceneObject.h"

namespace Engine {

namespace {

// Converts a point of `source` to the units of `target`. If `source` is below `target`, goes from parent to
// parent: the way through the world would be less exact, and would fail while a dialog pops up from a scale
// of 0.
Vector2 ToUnitsOf(const SceneObject& target, const SceneObject& source, Vector3 point) {
    if (&source != &target && !source.IsBelow(target)) return target.FromWorld(source.ToWorld(point)).XY();
    for (const SceneObject* object = &source; object != &target; object = object->Parent())
        point = Matrix4::Placement(object->LocalPosition(), object->LocalRotation(), object->LocalScale())
                    .TransformPoint(point);
    return point.XY();
}

}  // namespace

Rect BoundsWithin(const SceneObject& frame, const SceneObject& object) {
    const Rect rect = object.LocalRect();
    constexpr float kMost = std::numeric_limits<float>::max();
    Vector2 min{kMost, kMost}, max{-kMost, -kMost};
    for (Vector2 corner : {Vector2{0, 0}, {0, 1}, {1, 0}, {1, 1}}) {
        const Vector2 point = ToUnitsOf(frame, object, rect.Min() + corner * rect.Size());
        min = {std::min(min.x, point.x), std::min(min.y, point.y)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y)};
    }
    return Rect::FromCorners(min, max);
}

}  // namespace Engine
