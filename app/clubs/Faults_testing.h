#pragma once

#include <string>

namespace Tallow {

class Player;

// Apart from the tests, since the stand-in's control and the game's messages both have the name Kestrel.
void FailNextSdkCall(const std::string& entry);
void HoldSdkReplies(bool isHeld);
void DismissError(Player& player);

}  // namespace Tallow
