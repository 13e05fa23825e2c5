#pragma once

#include "client/meta/tutorial/actions/TutorialAction.h"

namespace grovenova {
class TutorialActionDefinition;
}

namespace Tallow {

// The id under which the action BlockInput blocks all input, until the action StopBlockingInput.
inline constexpr std::string_view kTutorialBlockInputId = "TutorialActionBlockInput";

// Creates the action that the game data defines. Returns null for a definition without an action.
TutorialActionPointer MakeTutorialAction(const grovenova::TutorialActionDefinition& definition,
                                         TutorialServices& services);

// These actions can only be created in code. The game data has no definitions for them.
TutorialActionPointer TutorialActionRemoveFromAllowList(TutorialServices& services, std::string targetId);
TutorialActionPointer TutorialActionClearHighlightedGridCells(TutorialServices& services);

}  // namespace Tallow
