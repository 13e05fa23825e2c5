#pragma once

#include <string>

namespace Tallow {

class Player;

// Tests that include the game's messages use these functions. They can't include sdk/kestrel/Control.h,
// because the messages and that header both use the name Kestrel.
void FailNextSdkCall(const std::string& entry);
void HoldSdkReplies(bool isHeld);
void DismissError(Player& player);

}  // namespace Tallow
