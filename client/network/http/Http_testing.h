#pragma once

#include <functional>

namespace Tallow {

// Steps frames until the condition holds. False if it does not hold within `seconds` of game time. The pauses
// before retries run in game time, but sockets in real time. So the frames wait while a request is in
// progress, and go on slowly if it gets no answer.
[[nodiscard]] bool StepUntil(const std::function<bool()>& condition, double seconds = 60);

// Like StepUntil, but steps frames for a fixed game time.
void StepFor(double seconds);

}  // namespace Tallow
