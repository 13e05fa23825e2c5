#pragma once

#include "engine/math/Vector3.h"

namespace Engine {

struct Ray {
    Vector3 origin, direction;  // the direction has length 1

    constexpr Vector3 At(float distance) const { return origin + direction * distance; }
};

struct Plane {
    Vector3 normal;
    Vector3 point;  // any point on the plane

    // Returns the distance along the ray to the plane. The result is negative if the plane is behind the
    // ray's origin, and 0 if the ray is parallel to the plane.
    constexpr float Distance(const Ray& ray) const {
        float slope = Dot(normal, ray.direction);
        return slope == 0 ? 0 : Dot(normal, point - ray.origin) / slope;
    }
};

}  // namespace Engine
