#include "app/clubs/Faults_testing.h"
#include "app/Player.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {

void FailNextSdkCall(const std::string& entry) { Kestrel::Control::FailNext(entry, 110); }

void HoldSdkReplies(bool isHeld) { Kestrel::Control::HoldReplies(isHeld); }

void HoldLaterSdkReplies() {
    Kestrel::Control::WaitUntilIdle();
    HoldSdkReplies(true);
}

void DismissError(Player& player) { player.Tap("button1"); }

}  // namespace Tallow
