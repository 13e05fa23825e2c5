#pragma once

#include <cstdint>

#include "engine/math/Vector3.h"

// Random numbers for what is only seen and heard, and for cheats. Never use them in the simulation, which has
// a generator of its own.
namespace Engine::Random {

// After this, the random numbers depend only on the seed, so that a run can be repeated.
void Seed(uint32_t seed);

// Returns a number from min up to but not including max, or min if max is not above it.
int32_t Range(int32_t min, int32_t max);
float Range(float min, float max);

inline Vector3 InsideUnitSphere() {
    for (;;) {
        const Vector3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
        if (Dot(point, point) <= 1) return point;
    }
}

}  // namespace Engine::Random
