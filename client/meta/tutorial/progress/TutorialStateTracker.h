#pragma once

#include <string_view>

// How far a new player has come, for those outside of the tutorial.
namespace Tallow::TutorialStateTracker {

bool IsOnboardingCombat();      // the player's level is 0
bool IsOnboardingStreetView();  // the town map is locked
bool HasCompletedTutorial(std::string_view flagAlias);

}  // namespace Tallow::TutorialStateTracker
