#pragma once

#include "client/meta/tutorial/actions/TutorialAction.h"

namespace grovenova {
class TutorialActionDefinition;
}

namespace Tallow {

// None for a definition without a kind.
TutorialActionPointer MakeTutorialAction(const grovenova::TutorialActionDefinition& definition,
                                         TutorialServices& services);

// No definition stands for these two.
TutorialActionPointer TutorialActionRemoveFromAllowList(TutorialServices& services, std::string targetId);
TutorialActionPointer TutorialActionClearHighlightedGridCells(TutorialServices& services);

}  // namespace Tallow
