#pragma once

#include <string>

namespace Tallow {

class Player;

// For the tests of this folder, which can't include sdk/kestrel/Control.h: that header and
// TosPetition.proto.h both declare the name Kestrel.
void FailNextSdkCall(const std::string& entry);
// Until the next start, the SDK function `entry` does its work, but the client gets an error.
void LoseSdkAnswers(const std::string& entry);
// Until the next start, the SDK answers `entry` only after this number of frames.
void DelaySdkAnswers(const std::string& entry, int frames);
void HoldSdkReplies(bool isHeld);
void HoldLaterSdkReplies();  // the replies to earlier calls still arrive
void DismissError(Player& player);

}  // namespace Tallow
