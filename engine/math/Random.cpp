/*
 * Draws all numbers from one shared generator, which starts from a random seed on first use until
 * Seed() resets it.
 */
#include "engine/math/Random.h"

#include <random>

namespace Engine {

namespace {

std::minstd_rand& Generator() {
    static std::minstd_rand generator(std::random_device{}());
    return generator;
}

}  // namespace

void Random::Seed(uint32_t seed) { Generator().seed(seed); }

int32_t Random::Range(int32_t min, int32_t max) {
    // The distribution includes both its ends, so max - 1 keeps max out.
    return min < max ? std::uniform_int_distribution(min, max - 1)(Generator()) : min;
}

float Random::Range(float min, float max) {
    return min < max ? std::uniform_real_distribution(min, max)(Generator()) : min;
}

}  // namespace Engine
