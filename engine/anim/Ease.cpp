#include "engine/anim/Ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine {
namespace {

constexpr float kHalfTurn = std::numbers::pi_v<float>;

// The families of curves in Ease, in the same order. Each has three values there: In, Out and InOut.
enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };

float BounceOut(float t) {
    constexpr float kSteepness = 7.5625f, kWidth = 2.75f;
    auto hop = [t](float middle, float top) {
        return kSteepness * (t - middle / kWidth) * (t - middle / kWidth) + top;
    };
    if (t < 1 / kWidth) return hop(0, 0);
    if (t < 2 / kWidth) return hop(1.5f, 0.75f);
    if (t < 2.5f / kWidth) return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

float ElasticIn(float t, float amplitude, float period) {
    amplitude = std::max(amplitude, 1.0f);
    float shift = period / (2 * kHalfTurn) * std::asin(1 / amplitude);
    return -amplitude * std::exp2(10 * (t - 1)) * std::sin((t - 1 - shift) * 2 * kHalfTurn / period);
}

float EasedIn(Family family, float t, float overshoot, float period) {
    switch (family) {
            // clang-format off
        case Family::Sine:    return 1 - std::cos(t * kHalfTurn / 2);
        case Family::Quad:    return t * t;
        case Family::Cubic:   return t * t * t;
        case Family::Quart:   return t * t * t * t;
        case Family::Quint:   return t * t * t * t * t;
        case Family::Expo:    return std::exp2(10 * (t - 1));
        case Family::Circ:    return 1 - std::sqrt(1 - t * t);
        case Family::Elastic: return ElasticIn(t, overshoot, period);
        case Family::Back:    return t * t * ((overshoot + 1) * t - overshoot);
        case Family::Bounce:  return 1 - BounceOut(1 - t);
            // clang-format on
    }
    return t;
}

}  // namespace

float Eased(Ease ease, float t, float overshoot, float period) {
    if (!(t > 0)) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Unset) ease = Ease::OutQuad;

    int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    auto family = static_cast<Family>(index / 3);
    bool isInOut = index % 3 == 2;
    if (period <= 0) period = isInOut ? 0.45f : 0.3f;
    // Each half of an InOut curve covers half the way, so it would overshoot only half as far as a whole
    // curve. This factor makes up for that.
    if (isInOut && family == Family::Back) overshoot *= 1.525f;
    auto in = [&](float share) { return EasedIn(family, share, overshoot, period); };

    if (isInOut) return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    return index % 3 == 0 ? in(t) : 1 - in(1 - t);
}

}  // namespace Engine
