#include "sim/core/runtime/FixedPoint.h"

#include <array>
#include <bit>

// Sines and arc tangents are calculated by turning a vector in steps, by angles whose tangents are 1, 1/2,
// 1/4 and so on. That takes only shifts and sums. The angle that is left after the last step is so small that
// it serves as its own sine and tangent. These calculations use 60 bits behind the point, and results are
// rounded to nearest.

namespace TallowSimCoreLib::Game {

namespace {

constexpr int kFineBits = 60;
constexpr int kBitsLost = kFineBits - 32;

// SinCos and Atan2 turn a vector in steps. These are the angles of the steps.
constexpr std::array<int64_t, 24> kArcTangents = {
    0xc90fdaa22168c23, 0x76b19c1586ed3da, 0x3eb6ebf25901bac, 0x1fd5ba9aac2f6dc,  //
    0x0ffaaddb967ef4e, 0x07ff556eea5d893, 0x03ffeaab776e535, 0x01fffd555bbba97,  //
    0x00ffffaaaaddddc, 0x007ffff55556eef, 0x003ffffeaaaab77, 0x001fffffd55555c,  //
    0x000ffffffaaaaab, 0x0007ffffff55555, 0x0003ffffffeaaab, 0x0001fffffffd555,  //
    0x0000ffffffffaab, 0x00007ffffffff55, 0x00003ffffffffeb, 0x00001fffffffffd,  //
    0x000010000000000, 0x000008000000000, 0x000004000000000, 0x000002000000000,
};

// SinCos turns a vector in steps, and each step makes the vector longer. The vector begins with this length,
// so that its length is 1 after the last step.
constexpr int64_t kStartLength = 0x9b74eda8435ec21;

constexpr int64_t kQuarterTurn = FixedPoint::Pi.Raw / 2;

FixedPoint FromFine(int64_t number) {
    return FixedPoint::FromRaw((number + (int64_t{1} << (kBitsLost - 1))) >> kBitsLost);
}

int64_t MultiplyFine(int64_t a, int64_t b) { return static_cast<int64_t>((__int128{a} * b) >> kFineBits); }

uint64_t Magnitude(int64_t number) { return number < 0 ? -static_cast<uint64_t>(number) : number; }

}  // namespace

FixedPoint Sqrt(FixedPoint number) {
    if (number < 0) throw std::domain_error("Fixed-point square root of a negative number");
    // Calculates one binary digit of the root in each round.
    using Wide = unsigned __int128;
    Wide rest = static_cast<Wide>(number.Raw) << 32;
    Wide root = 0;
    for (Wide digit = Wide{1} << 94; digit != 0; digit >>= 2) {
        bool fits = rest >= root + digit;
        if (fits) rest -= root + digit;
        root = (root >> 1) + (fits ? digit : 0);
    }
    return FixedPoint::FromRaw(static_cast<int64_t>(root));
}

SineCosine SinCos(FixedPoint angle) {
    int64_t quarterTurns = angle.Raw / kQuarterTurn;
    int64_t rest = angle.Raw % kQuarterTurn;
    if (rest < 0) {
        rest += kQuarterTurn;
        --quarterTurns;
    }

    rest <<= kBitsLost;
    int64_t x = kStartLength, y = 0;
    for (size_t i = 0; i < kArcTangents.size(); ++i) {
        int64_t sign = rest < 0 ? -1 : 1;
        int64_t turnedX = x - sign * (y >> i);
        y += sign * (x >> i);
        x = turnedX;
        rest -= sign * kArcTangents[i];
    }
    FixedPoint cosine = FromFine(x - MultiplyFine(y, rest));
    FixedPoint sine = FromFine(y + MultiplyFine(x, rest));

    switch (quarterTurns & 3) {
        case 0:
            return {sine, cosine};
        case 1:
            return {cosine, -sine};
        case 2:
            return {-sine, -cosine};
        default:
            return {-cosine, sine};
    }
}

FixedPoint Atan2(FixedPoint y, FixedPoint x) {
    if (x == 0 && y == 0) return 0;
    // Scales the vector up, because only its direction matters, and a longer vector gives a more exact angle.
    // Leaves three bits free: one for the sign, and two because the steps make the vector longer.
    uint64_t width = Magnitude(x.Raw), height = Magnitude(y.Raw);
    int unusedBits = std::countl_zero(std::max(width, height));
    auto restX = static_cast<int64_t>(width << unusedBits >> 3);
    auto restY = static_cast<int64_t>(height << unusedBits >> 3);

    int64_t fineAngle = 0;
    for (size_t i = 0; i < kArcTangents.size(); ++i) {
        int64_t sign = restY < 0 ? -1 : 1;
        int64_t turnedX = restX + sign * (restY >> i);
        restY -= sign * (restX >> i);
        restX = turnedX;
        fineAngle += sign * kArcTangents[i];
    }
    fineAngle += static_cast<int64_t>((__int128{restY} << kFineBits) / restX);

    FixedPoint angle = FromFine(fineAngle);
    if (x < 0) angle = FixedPoint::Pi - angle;
    return y < 0 ? -angle : angle;
}

}  // namespace TallowSimCoreLib::Game
