#include "client/network/http/Http_testing.h"

#include "client/network/http/HttpClient.h"
#include "engine/core/Frame.h"

namespace Tallow {

bool StepUntil(const std::function<bool()>& condition, double seconds) {
    constexpr float kFrame = 1.0f / 30;
    constexpr double kNap = 0.005;
    constexpr double kPatience = 5;

    double slept = 0;
    for (double played = 0; !condition();) {
        if (played >= seconds) return false;
        slept = HttpClient::WaitForAnswer(kNap) ? 0 : slept + kNap;
        if (slept > 0 && slept < kPatience) continue;
        Engine::Step(kFrame);
        played += kFrame;
    }
    return true;
}

void StepFor(double seconds) {
    std::ignore = StepUntil([] { return false; }, seconds);
}

}  // namespace Tallow
