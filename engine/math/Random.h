#pragma once

#include <cstdint>

#include "engine/math/Vector3.h"

// Chance for what is only seen and heard, never for a battle.
namespace Engine::Random {

// What follows is then the same in every run: for tests and tours.
void Seed(uint32_t seed);

// From min up to but not including max; min if there is nothing between.
int32_t Range(int32_t min, int32_t max);
float Range(float min, float max);

inline Vector3 InsideUnitSphere() {
    for (;;) {
        const Vector3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
        if (Dot(point, point) <= 1) return point;
    }
}

}  // namespace Engine::Random
