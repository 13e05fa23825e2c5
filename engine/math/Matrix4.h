#pragma once

#include <utility>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace Engine {

// Transforms a vector as matrix * vector. Stored column by column, as OpenGL reads it.
struct Matrix4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    // Scales, then rotates, then moves.
    static Matrix4 Placement(Vector3 position, Quaternion rotation, Vector3 scale);

    constexpr Vector4 Column(int i) const { return {m[4 * i], m[4 * i + 1], m[4 * i + 2], m[4 * i + 3]}; }

    constexpr Vector3 Position() const { return {m[12], m[13], m[14]}; }

    // TransformPoint and TransformDirection are only for matrices without perspective, as all placements are.
    constexpr Vector3 TransformPoint(Vector3 p) const { return TransformDirection(p) + Position(); }
    constexpr Vector3 TransformDirection(Vector3 d) const {
        return {m[0] * d.x + m[4] * d.y + m[8] * d.z, m[1] * d.x + m[5] * d.y + m[9] * d.z,
                m[2] * d.x + m[6] * d.y + m[10] * d.z};
    }

    // Returns all zeros if there is no inverse, such as for a scale of zero.
    Matrix4 Inverse() const;

    constexpr bool operator==(const Matrix4&) const = default;
};

constexpr Vector4 operator*(const Matrix4& a, Vector4 v) {
    return a.Column(0) * v.x + a.Column(1) * v.y + a.Column(2) * v.z + a.Column(3) * v.w;
}

constexpr Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    Matrix4 product;
    for (int column = 0; column < 4; ++column) {
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int i = 0; i < 4; ++i)
                sum += a.m[4 * i + row] * b.m[4 * column + i];
            product.m[4 * column + row] = sum;
        }
    }
    return product;
}

inline Matrix4 Matrix4::Placement(Vector3 position, Quaternion q, Vector3 scale) {
    float xx = 2 * q.x * q.x, yy = 2 * q.y * q.y, zz = 2 * q.z * q.z;
    float xy = 2 * q.x * q.y, xz = 2 * q.x * q.z, yz = 2 * q.y * q.z;
    float wx = 2 * q.w * q.x, wy = 2 * q.w * q.y, wz = 2 * q.w * q.z;
    return {{(1 - yy - zz) * scale.x, (xy + wz) * scale.x, (xz - wy) * scale.x, 0,  //
             (xy - wz) * scale.y, (1 - xx - zz) * scale.y, (yz + wx) * scale.y, 0,  //
             (xz + wy) * scale.z, (yz - wx) * scale.z, (1 - xx - yy) * scale.z, 0,  //
             position.x, position.y, position.z, 1}};
}

// Gauss-Jordan elimination: the steps that turn this matrix into the identity turn the identity into
// the inverse.
inline Matrix4 Matrix4::Inverse() const {
    Matrix4 rest = *this, inverse;
    for (int i = 0; i < 4; ++i) {
        int pivot = i;
        for (int column = i + 1; column < 4; ++column)
            if (std::abs(rest.m[4 * column + i]) > std::abs(rest.m[4 * pivot + i])) pivot = column;
        float divisor = rest.m[4 * pivot + i];
        if (divisor == 0) return {{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}};
        for (int row = 0; row < 4; ++row) {
            std::swap(rest.m[4 * i + row], rest.m[4 * pivot + row]);
            std::swap(inverse.m[4 * i + row], inverse.m[4 * pivot + row]);
            rest.m[4 * i + row] /= divisor;
            inverse.m[4 * i + row] /= divisor;
        }
        for (int column = 0; column < 4; ++column) {
            float factor = rest.m[4 * column + i];
            if (column == i || factor == 0) continue;
            for (int row = 0; row < 4; ++row) {
                rest.m[4 * column + row] -= factor * rest.m[4 * i + row];
                inverse.m[4 * column + row] -= factor * inverse.m[4 * i + row];
            }
        }
    }
    return inverse;
}

}  // namespace Engine
