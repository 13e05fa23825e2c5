#include "app/BadNetwork.h"

#include <algorithm>
#include <cmath>

namespace Tallow {

BadNetwork::BadNetwork(uint32_t seed)
    : _seed(seed), _loss((3 + seed % 18) / 100.0), _outages(seed), _framesUntilChange(_outages() % 200) {}

void BadNetwork::PassFrame() {
    const std::lock_guard lock(_mutex);
    if (--_framesUntilChange > 0) return;
    _isOut = !_isOut;
    const auto [shortest, longest] = _isOut ? std::pair{60, 600} : std::pair{600, 6000};
    _framesUntilChange = std::uniform_int_distribution(shortest, longest)(_outages);
}

Kestrel::Control::Journey BadNetwork::Begin(const std::string& call) {
    const std::lock_guard lock(_mutex);
    std::seed_seq source{_seed, static_cast<uint32_t>(std::hash<std::string>()(call)), ++_calls[call]};
    std::mt19937 random(source);
    constexpr double kUsualDelay = 8, kSpread = 1.2, kLongestDelay = 600;  // in frames
    const double delay = std::lognormal_distribution(std::log(kUsualDelay), kSpread)(random);
    const bool isLost = _isOut || std::bernoulli_distribution(_loss)(random);
    // Half of the lost calls reach the server, and only their answers get lost.
    return {.delay = static_cast<int>(std::min(delay, kLongestDelay)),
            .isRequestLost = isLost && std::bernoulli_distribution()(random),
            .isAnswerLost = isLost};
}

}  // namespace Tallow
