#pragma once

#include <array>
#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// The only source of chance in a battle. A save keeps the seed and the number of draws, and recorded battles
// are replayed against exactly this sequence. It is a Mersenne Twister, but std::mt19937 will not do: seeding
// differs, the seeded words are drawn before the first refresh, and a spare word refreshes the last one.
class MtRandom {
  public:
    explicit MtRandom(uint64_t seed = 0) { ResetWithNewSeed(seed); }

    void ResetWithNewSeed(uint64_t seed);
    // Continues as after that many draws.
    void SetFromSeedAndCallCount(uint64_t initialSeed, uint64_t callCount);

    uint64_t Seed() const { return _seed; }
    uint64_t CallCount() const { return _callCount; }

    // From min up to but not including max. Equal bounds give that number and still cost a draw; if max is
    // below min, the result lies as far above min as it should lie below.
    int32_t Next(int32_t min, int32_t max);
    int32_t Next(int32_t max) { return Next(0, max); }

  private:
    static constexpr int N = 624;

    void MutateInternalState();
    uint32_t InternalNext();

    std::array<uint32_t, N + 1> _state;  // the last one is the spare word, which only seeding writes
    uint64_t _callCount;
    uint64_t _seed;
};

}  // namespace TallowSimCoreLib::Game
