#pragma once

#include <functional>

namespace Tallow {

// Steps frames until the condition holds. Returns false if it does not hold within `seconds` of game time.
// While a request is in progress, waits for its answer before it steps the next frame, but only for some
// seconds.
[[nodiscard]] bool StepUntil(const std::function<bool()>& condition, double seconds = 60);

// Like StepUntil, but steps frames for a fixed game time.
void StepFor(double seconds);

}  // namespace Tallow
