#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Curve.h"

namespace Engine {

class AuthoredValue;
template <class T>
class FieldList;

// A range from which each new particle gets a random value. In content files it is a number, or two limits as
// [min, max], or curves that change the limits over the emitter's cycle from 0 to 1:
//     {"min": [[0, 1], [1, 2]], "max": [[0, 3], [1, 5]]}
// Without "min", both limits follow "max".
struct ParticleValue {
    Curve min, max;

    ParticleValue(float value = 0) : ParticleValue(value, value) {}
    ParticleValue(float least, float most) : min{{{0, least}}}, max{{{0, most}}} {}

    float Draw(float partOfCycle) const;
    float LastMax() const { return max.At(1); }

    void ReadFrom(const AuthoredValue& value);
};

// A colour that changes over a time from 0 to 1: [[0, "#ffffff"], [1, "#ffffff00"]]. Without keys
// it is white.
struct ColorGradient {
    struct Key {
        float time = 0;
        Color color;
    };
    std::vector<Key> keys;

    Color At(float time) const;

    void ReadFrom(const AuthoredValue& value);
};

// Emits `count` particles at once, at `time` in each cycle of the emitter.
struct ParticleBurst {
    float time = 0;
    int count = 1;
    int cycleCount = 1;  // how many times the burst is emitted in each cycle of the emitter; 0: no limit
    float repeatInterval = 0.1f;
    float probability = 1;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("time", &T::time)("count", &T::count)("cycleCount", &T::cycleCount);
        f("repeatInterval", &T::repeatInterval)("probability", &T::probability);
    }
};

}  // namespace Engine
