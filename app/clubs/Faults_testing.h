#pragma once

#include <string>

namespace Tallow {

class Player;

// For tests that include the game's messages. They can't include sdk/kestrel/Control.h, too, because both use
// the name Kestrel.
void FailNextSdkCall(const std::string& entry);
void HoldSdkReplies(bool isHeld);
void DismissError(Player& player);

}  // namespace Tallow
