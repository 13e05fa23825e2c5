#pragma once

#include <cstddef>
#include <vector>

namespace Engine {

struct CurveKey {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;  // the slopes just before and just after the key
};

// A value that changes over time between its keys, and is constant before the first and after the last.
struct Curve {
    std::vector<CurveKey> keys;  // in the order of their times

    float At(float time) const {
        if (keys.empty()) return 0;
        if (time <= keys.front().time) return keys.front().value;
        for (size_t i = 1; i < keys.size(); ++i)
            if (time < keys[i].time) return Between(keys[i - 1], keys[i], time);
        return keys.back().value;
    }

  private:
    static float Between(const CurveKey& a, const CurveKey& b, float time) {
        float length = b.time - a.time;
        float t = (time - a.time) / length;
        float u = 1 - t;
        return u * u * ((1 + 2 * t) * a.value + t * length * a.slopeOut) +
               t * t * ((1 + 2 * u) * b.value - u * length * b.slopeIn);
    }
};

}  // namespace Engine
