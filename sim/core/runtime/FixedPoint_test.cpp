/*
 * Checks fixed-point arithmetic mostly through raw values, where 1 is the smallest step of 2^-32,
 * so that each rounding rule shows exactly. Covers rounding, the bounds, conversions, square roots
 * and angles. Exact comparisons are used except in the sweep over many angles, which is measured
 * against the floating-point functions.
 */
#include "sim/core/runtime/FixedPoint.h"

#include <gtest/gtest.h>
#include <cmath>

namespace TallowSimCoreLib::Game {
namespace {

constexpr int64_t kOne = int64_t{1} << 32;
constexpr int64_t kMax = std::numeric_limits<int64_t>::max();
constexpr int64_t kMin = std::numeric_limits<int64_t>::min();

FixedPoint Raw(int64_t raw) { return FixedPoint::FromRaw(raw); }

TEST(FixedPoint, RoundsProductsDownAndQuotientsToNearest) {
    // Half of 3 steps is 1.5, which becomes 1, and half of -3 steps is -1.5, which becomes -2:
    // down, not towards zero.
    EXPECT_EQ((Raw(3) * Raw(kOne / 2)).Raw, 1);
    EXPECT_EQ((Raw(-3) * Raw(kOne / 2)).Raw, -2);

    // The divisors are whole numbers, so 4 steps by 3 give 1.33 and 5 steps by 3 give 1.67.
    EXPECT_EQ((Raw(4) / 3).Raw, 1);
    EXPECT_EQ((Raw(5) / 3).Raw, 2);
    EXPECT_EQ((Raw(3) / 2).Raw, 2) << "halves away from zero";
    EXPECT_EQ((Raw(-3) / 2).Raw, -2);
    EXPECT_EQ((Raw(3) / -2).Raw, -2);
    EXPECT_EQ((Raw(-1) / 3).Raw, 0);
    EXPECT_THROW(FixedPoint(1) / 0, std::domain_error);
}

TEST(FixedPoint, StopsAtItsBounds) {
    EXPECT_EQ((Raw(kMax) + Raw(1)).Raw, kMax);
    EXPECT_EQ((Raw(kMin) - Raw(1)).Raw, kMin);
    // The product is 2^32, but whole numbers end just below 2^31.
    EXPECT_EQ((FixedPoint(65536) * 65536).Raw, kMax);
    EXPECT_EQ((FixedPoint(65536) * -65536).Raw, kMin);
    EXPECT_EQ((FixedPoint(2) / Raw(1)).Raw, kMax);
    // The lowest number has no positive counterpart, so its negation stops at the highest.
    EXPECT_EQ(Abs(Raw(kMin)).Raw, kMax);
}

TEST(FixedPoint, BecomesAnIntegerByFlooringOrRoundingHalvesToEven) {
    struct Case {
        double Number;
        int32_t Floor, Round;
    };
    // These numbers are all exact in binary, so FromDouble adds no error of its own.
    for (auto [number, floor, round] : {Case{0.5, 0, 0},
                                        {1.5, 1, 2},
                                        {2.5, 2, 2},
                                        {2.75, 2, 3},
                                        {-0.25, -1, 0},
                                        {-0.5, -1, 0},
                                        {-1.5, -2, -2},
                                        {-2.5, -3, -2}}) {
        EXPECT_EQ(FixedPoint::FromDouble(number).Floor(), floor) << number;
        EXPECT_EQ(FixedPoint::FromDouble(number).Round(), round) << number;
    }
    // The fraction is above one half, but rounding up would give 2^31, which does not fit into
    // int32_t.
    EXPECT_EQ(Raw(kMax).Round(), std::numeric_limits<int32_t>::max());
}

TEST(FixedPoint, TruncatesDoubles) {
    EXPECT_EQ(FixedPoint::FromDouble(1.5).Raw, 6442450944);
    // 0.1 times 2^32 is 429496729.6. The fraction is cut off towards zero for both signs.
    EXPECT_EQ(FixedPoint::FromDouble(0.1).Raw, 429496729);
    EXPECT_EQ(FixedPoint::FromDouble(-0.1).Raw, -429496729);
    EXPECT_EQ(FixedPoint::FromDouble(1e30).Raw, kMax);
    EXPECT_EQ(FixedPoint::FromDouble(-1e30).Raw, kMin);
}

TEST(FixedPoint, TakesSquareRootsRoundedDown) {
    EXPECT_EQ(Sqrt(0), 0);
    EXPECT_EQ(Sqrt(25'000'000), 5000);
    EXPECT_EQ(Sqrt(24'999'999).Floor(), 4999);
    // The exact root is about 6074000999.95 steps, so rounding to nearest would give 6074001000.
    EXPECT_EQ(Sqrt(2).Raw, 6074000999);
    EXPECT_EQ(Sqrt(Raw(kMax)).Floor(), 46340);
    EXPECT_THROW(Sqrt(-1), std::domain_error);
}

TEST(FixedPoint, SinesAndCosinesAreExactOnTheAxes) {
    struct Case {
        int32_t QuarterTurns, Sine, Cosine;
    };
    for (auto [turns, sine, cosine] : {Case{0, 0, 1},
                                       {1, 1, 0},
                                       {2, 0, -1},
                                       {3, -1, 0},
                                       {4, 0, 1},
                                       {-1, -1, 0},
                                       {-2, 0, -1},
                                       {4001, 1, 0}}) {
        // Multiplies before halving; both steps are exact because the raw value of Pi is even.
        // 4001 turns are 1000 full circles and one quarter.
        SineCosine result = SinCos(FixedPoint::Pi * turns / 2);
        EXPECT_EQ(result.Sine, sine) << turns;
        EXPECT_EQ(result.Cosine, cosine) << turns;
    }
}

TEST(FixedPoint, AnglesAgreeWithFloatingPointToTheLastDigits) {
    constexpr double kTolerance = 3 * 0x1p-32;
    // Stays short of half a turn on both sides, where the result of Atan2 jumps between Pi and
    // -Pi.
    for (double angle = -3.14; angle < 3.14; angle += 0.01) {
        auto [sine, cosine] = SinCos(FixedPoint::FromDouble(angle));
        EXPECT_NEAR(sine.Raw * 0x1p-32, std::sin(angle), kTolerance) << angle;
        EXPECT_NEAR(cosine.Raw * 0x1p-32, std::cos(angle), kTolerance) << angle;

        // The length of the vector must not matter.
        for (double length : {1.0, 2e9}) {
            // 2e9 is close to the limit of 2^31 but still fits, so the coordinates are not
            // clamped.
            double x = std::cos(angle) * length, y = std::sin(angle) * length;
            EXPECT_NEAR(Atan2(FixedPoint::FromDouble(y), FixedPoint::FromDouble(x)).Raw * 0x1p-32, angle,
                        kTolerance);
        }
    }
}

TEST(FixedPoint, DirectionsAlongAnAxisAreExactQuarterTurns) {
    EXPECT_EQ(Atan2(0, 0), 0);
    EXPECT_EQ(Atan2(0, 7000), 0);
    EXPECT_EQ(Atan2(7000, 0), FixedPoint::Pi / 2);
    EXPECT_EQ(Atan2(0, -7000), FixedPoint::Pi);
    EXPECT_EQ(Atan2(-7000, 0), -FixedPoint::Pi / 2);
    // The magnitude of this x is 2^63, which fits only into an unsigned number.
    EXPECT_EQ(Atan2(0, Raw(kMin)), FixedPoint::Pi);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
