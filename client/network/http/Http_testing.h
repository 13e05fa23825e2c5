#pragma once

#include <functional>

namespace Tallow {

// Steps frames until the condition holds; false if it does not within so many seconds of game time. Pauses
// run in game time and sockets in real time, so the frames wait for a request that is on the wire. When one
// stays there, they go on slowly.
[[nodiscard]] bool StepUntil(const std::function<bool()>& condition, double seconds = 60);

// The same for a fixed time.
void StepFor(double seconds);

}  // namespace Tallow
