#pragma once

#include <string_view>

// Functions that tell the rest of the game how far a new player has come.
namespace Tallow::TutorialStateTracker {

bool IsOnboardingCombat();      // true while the player's level is 0
bool IsOnboardingStreetView();  // true while the town map is locked
bool HasCompletedTutorial(std::string_view flagAlias);

}  // namespace Tallow::TutorialStateTracker
