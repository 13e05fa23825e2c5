#include "app/clubs/Faults_testing.h"
#include "app/Player.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {

void FailNextSdkCall(const std::string& entry) { Kestrel::Control::FailNext(entry, 110); }

void LoseSdkAnswers(const std::string& entry) {
    Kestrel::Control::SetNetwork([lost = "KestrelBridge_" + entry](const std::string& call) {
        return Kestrel::Control::Journey{.isAnswerLost = call == lost};
    });
}

void DelaySdkAnswers(const std::string& entry, int frames) {
    Kestrel::Control::SetNetwork([late = "KestrelBridge_" + entry, frames](const std::string& call) {
        return Kestrel::Control::Journey{.delay = call == late ? frames : 0};
    });
}

void HoldSdkReplies(bool isHeld) { Kestrel::Control::HoldReplies(isHeld); }

void HoldLaterSdkReplies() {
    Kestrel::Control::WaitUntilIdle();
    HoldSdkReplies(true);
}

void DismissError(Player& player) { player.Tap("button1"); }

}  // namespace Tallow
