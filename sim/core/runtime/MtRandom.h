#pragma once

#include <array>
#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The only source of chance in a battle. A save keeps the seed and the number of draws, and replays of
// recorded battles need exactly this sequence. The generator is a Mersenne Twister, but it differs from
// std::mt19937: it is seeded in another way, the first N draws use the seeded words themselves, and the last
// word is renewed with an extra word instead of the first one.
class MtRandom {
  public:
    explicit MtRandom(uint64_t seed = 0) { ResetWithNewSeed(seed); }

    void ResetWithNewSeed(uint64_t seed);
    // Continues the sequence of initialSeed as if callCount numbers had been drawn.
    void SetFromSeedAndCallCount(uint64_t initialSeed, uint64_t callCount);

    uint64_t Seed() const { return _seed; }
    uint64_t CallCount() const { return _callCount; }

    // Draws a random number that is at least min and less than max. If max is equal to min, returns min, but
    // still counts as a draw. If max is below min, the result is at least min and less than 2 * min - max.
    int32_t Next(int32_t min, int32_t max);
    int32_t Next(int32_t max) { return Next(0, max); }

  private:
    static constexpr int N = 624;

    void MutateInternalState();
    uint32_t InternalNext();

    std::array<uint32_t, N + 1> _state;  // N words and the extra one, which only seeding writes
    uint64_t _callCount;
    uint64_t _seed;
};

}  // namespace TallowSimCoreLib::Game
