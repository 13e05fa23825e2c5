#pragma once

#include "client/meta/tutorial/actions/TutorialAction.h"

namespace grovenova {
class TutorialActionDefinition;
}

namespace Tallow {

// By which the input blocker knows the touches that a lesson refuses until it says otherwise.
inline constexpr std::string_view kTutorialBlockInputId = "TutorialActionBlockInput";

// None for a definition without a kind.
TutorialActionPointer MakeTutorialAction(const grovenova::TutorialActionDefinition& definition,
                                         TutorialServices& services);

// No definition stands for these two.
TutorialActionPointer TutorialActionRemoveFromAllowList(TutorialServices& services, std::string targetId);
TutorialActionPointer TutorialActionClearHighlightedGridCells(TutorialServices& services);

}  // namespace Tallow
