#pragma once

#include "engine/math/Curve.h"

// Helpers for curves whose time and value both go from 0 to 1.
namespace Tallow::AnimationCurveUtils {

inline float UnnormalizeValue(float value, float min, float max) { return (max - min) * value + min; }

inline float GetValueAtTime(const Engine::Curve& curve, float normalizedTime, float min, float max) {
    return UnnormalizeValue(curve.At(normalizedTime), min, max);
}

inline float GetValueAtTime(const Engine::Curve& curve, float time, float totalTime, float min, float max) {
    return GetValueAtTime(curve, time / totalTime, min, max);
}

}  // namespace Tallow::AnimationCurveUtils
