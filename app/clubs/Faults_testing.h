#pragma once

#include <string>

namespace Tallow {

class Player;

// For the tests of this folder, which can't include sdk/kestrel/Control.h: that header and
// TosPetition.proto.h both declare the name Kestrel.
void FailNextSdkCall(const std::string& entry);
// Lets the SDK function `entry` do its work, but return an error to the client. Ends with the next start of
// the game.
void LoseSdkAnswers(const std::string& entry);
// Delays all answers of the SDK function `entry` by this number of frames. Ends with the next start of the
// game.
void DelaySdkAnswers(const std::string& entry, int frames);
void HoldSdkReplies(bool isHeld);
void HoldLaterSdkReplies();  // the replies to earlier calls still arrive
void DismissError(Player& player);

}  // namespace Tallow
