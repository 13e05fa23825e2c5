#pragma once

#include <cstdint>

// Chance for what is only seen and heard: nobody can replay it.
namespace Engine::Random {

// From min up to but not including max; min if there is nothing between.
int32_t Range(int32_t min, int32_t max);
float Range(float min, float max);

}  // namespace Engine::Random
