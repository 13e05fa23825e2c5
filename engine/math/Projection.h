#pragma once

#include "engine/math/Matrix4.h"

// Matrices that project what a camera sees into OpenGL's cube from -1 to 1. The camera looks along -z, as
// in OpenGL.
namespace Engine::Projection {

constexpr Matrix4 Orthographic(float left, float right, float bottom, float top, float near, float far) {
    return {{2 / (right - left), 0, 0, 0,  //
             0, 2 / (top - bottom), 0, 0,  //
             0, 0, -2 / (far - near), 0,   //
             -(right + left) / (right - left), -(top + bottom) / (top - bottom), -(far + near) / (far - near),
             1}};
}

// `fieldOfView` is the angle from the lower to the upper edge, in degrees.
inline Matrix4 Perspective(float fieldOfView, float aspect, float near, float far) {
    float scale = 1 / std::tan(fieldOfView * kRadiansPerDegree / 2);
    return {{scale / aspect, 0, 0, 0,                 //
             0, scale, 0, 0,                          //
             0, 0, -(far + near) / (far - near), -1,  //
             0, 0, -2 * far * near / (far - near), 0}};
}

}  // namespace Engine::Projection
