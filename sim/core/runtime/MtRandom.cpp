#include "sim/core/runtime/MtRandom.h"

#include <cstdlib>

namespace TallowSimCoreLib::Game {

void MtRandom::ResetWithNewSeed(uint64_t seed) {
    uint32_t word = static_cast<uint32_t>(seed) | 1;
    for (int i = N; i >= 0; --i)
        _state[i] = word *= 69069;
    _callCount = 0;
    _seed = seed;
}

void MtRandom::SetFromSeedAndCallCount(uint64_t initialSeed, uint64_t callCount) {
    ResetWithNewSeed(initialSeed);
    // A draw renews the state if N numbers have been drawn since the last renewal. This loop renews it as
    // often as callCount draws would have.
    for (uint64_t draws = callCount; draws > N; draws -= N)
        MutateInternalState();
    _callCount = callCount;
}

void MtRandom::MutateInternalState() {
    constexpr int M = 397;
    constexpr uint32_t K = 0x9908B0DF;
    for (int i = 0; i < N; ++i) {
        uint32_t mixed = (_state[i] & 0x80000000) | (_state[i + 1] & 0x7FFFFFFF);
        _state[i] = _state[(i + M) % N] ^ (mixed >> 1) ^ (_state[i + 1] & 1 ? K : 0);
    }
}

uint32_t MtRandom::InternalNext() {
    if (_callCount != 0 && _callCount % N == 0) MutateInternalState();
    uint32_t word = _state[_callCount++ % N];
    word ^= word >> 11;
    word ^= (word << 7) & 0x9D2C5680;
    word ^= (word << 15) & 0xEFC60000;
    return word ^ (word >> 18);
}

int32_t MtRandom::Next(int32_t min, int32_t max) {
    int64_t draw = static_cast<int32_t>(InternalNext());
    int32_t range = max - min;
    if (range == 0) return max;
    return min + static_cast<int32_t>(std::abs(draw % range));
}

}  // namespace TallowSimCoreLib::Game
