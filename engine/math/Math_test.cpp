/*
 * Checks the maths helpers against values that can be worked out by hand, and against rules such
 * as a matrix times its inverse being the identity. Vectors and angles are compared through
 * IsNear, since rounding rules out exact equality. The cases favour the edges: infinities, steps
 * of no time, looking straight up or down, and a scale of zero.
 */
#include <gmock/gmock.h>

#include "engine/math/Curve.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Scalar.h"

namespace Engine {
namespace {

TEST(Scalar, ApproximatelyIsRelative) {
    // Near 1e9 neighbouring floats are 64 apart, well inside the tolerance of about 1000. 1e-9 and
    // 2e-9 are close in absolute terms but differ by half.
    for (auto [a, b, isNear] : {std::tuple{0.0f, 0.0f, true},
                                {1e9f, 1e9f + 64, true},
                                {1e-9f, 2e-9f, false},
                                {INFINITY, INFINITY, true},
                                {NAN, NAN, false}})
        EXPECT_EQ(Approximately(a, b), isNear) << a << " " << b;
}

TEST(Scalar, SmoothDampArrivesAndNeverGoesBeyond) {
    for (float start : {0.0f, 5000.0f}) {
        float value = 0, velocity = start;
        for (int step = 0; step < 60; ++step) {
            // The second step takes no time and must not divide by it or move the value. A
            // starting velocity of 5000 would carry the first step to about 60, so it has to stop
            // at 10.
            value = SmoothDamp(value, 10, velocity, 0.1f, step == 1 ? 0 : 1 / 60.0f);
            ASSERT_LE(value, 10);
        }
        EXPECT_NEAR(value, 10, 0.01f);
    }
}

MATCHER_P(IsNear, expected, "") { return Distance(arg, expected) < 1e-3f; }

const Vector3 kRight{1, 0, 0}, kUp{0, 1, 0}, kForward{0, 0, 1};

TEST(Quaternion, EulerTurnsInTheDirectionsAndTheOrderOfTheScene) {
    EXPECT_THAT(Quaternion::Euler({90, 0, 0}) * kForward, IsNear(-kUp))
        << "a camera with a positive x looks down";
    EXPECT_THAT(Quaternion::Euler({0, 90, 0}) * kForward, IsNear(kRight));
    EXPECT_THAT(Quaternion::Euler({0, 0, 90}) * kRight, IsNear(kUp)) << "counter-clockwise on the screen";
    // z turns right to up, then x turns up to forward. The other order would end at up.
    EXPECT_THAT(Quaternion::Euler({90, 0, 90}) * kRight, IsNear(kForward)) << "z before x";
}

TEST(Quaternion, EulerAnglesReturnsTheAnglesThatWerePassedToEuler) {
    // Pitches stay within 90 degrees of level, as others come back as different angles. At 90 and
    // 270 only a roll of 0 survives, because yaw takes the whole turn.
    for (Vector3 angles : {Vector3(10, 20, 30), {300, 200, 100}, {45, 0, 0}, {90, 40, 0}, {270, 350, 0}})
        EXPECT_THAT(Quaternion::Euler(angles).EulerAngles(), IsNear(angles)) << angles.x << " " << angles.y;
}

TEST(Quaternion, LookRotationTurnsForwardAndUpAsAsked) {
    for (Vector3 forward : {Vector3(1, 2, 3), {-1, 0, -1}, {0, 1, 0}, {0, -1, 0}}) {
        for (Vector3 up : {kUp, kRight, Vector3(1, 1, -1)}) {
            Quaternion look = Quaternion::LookRotation(forward, up);
            EXPECT_THAT(look * kForward, IsNear(forward.Normalized()));
            // The small slack is for `forward` parallel to `up`, where the product is 0 give or
            // take rounding.
            EXPECT_GT(Dot(look * kUp, up), -1e-3f);
            EXPECT_NEAR(Dot(look * kRight, up), 0, 1e-3f);
        }
    }
}

TEST(Quaternion, SlerpTakesTheShortWay) {
    Quaternion from = Quaternion::Euler({0, 350, 0}), to = Quaternion::Euler({0, 30, 0});
    // The short way is 40 degrees through 0, so its middle is 10; the long way would give 190.
    EXPECT_THAT(Slerp(from, to, 0.5f).EulerAngles(), IsNear(Vector3(0, 10, 0)));
}

TEST(Matrix4, InverseUndoesTheMatrix) {
    Matrix4 matrix = Matrix4::Placement({1, 2, 3}, Quaternion::Euler({10, 20, 30}), {1, 2, -3});
    matrix.m[11] = 0.5f;  // only projections set this element
    Matrix4 product = matrix * matrix.Inverse();
    for (int i = 0; i < 16; ++i)
        EXPECT_NEAR(product.m[i], Matrix4().m[i], 1e-5f) << i;
    // A y scale of 0 leaves no pivot, so even m[0], otherwise 1, must be 0.
    EXPECT_EQ(Matrix4::Placement({1, 2, 3}, {}, {1, 0, 1}).Inverse().m[0], 0);
}

TEST(Curve, IsSmoothBetweenItsKeysAndConstantOutside) {
    // The line's slopes equal 10 / 2 = 5, which makes it straight. The wave is flat at both keys:
    // 3 * 0.25² - 2 * 0.25³ = 0.15625.
    Curve line{{{1, 0, 0, 5}, {3, 10, 5, 0}}};
    Curve wave{{{0, 0, 0, 0}, {1, 1, 0, 0}}};
    struct {
        const Curve& curve;
        float time, value;
    } const cases[] = {{line, 0, 0},       {line, 1.5f, 2.5f},      {line, 3, 10},  {line, 9, 10},
                       {wave, 0.5f, 0.5f}, {wave, 0.25f, 0.15625f}, {Curve(), 1, 0}};
    for (const auto& [curve, time, value] : cases)
        EXPECT_NEAR(curve.At(time), value, 1e-5f) << time;
}

}  // namespace
}  // namespace Engine
