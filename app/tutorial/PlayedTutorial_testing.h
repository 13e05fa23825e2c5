#pragma once

#include "app/Player_testing.h"
#include "app/Pupil.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/tutorial/pointers/GridCellHighlights.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

// Plays the shipped tutorials on a new device.
class PlayedTutorialTest : public PlayerTest {
  protected:
    static ITutorialScriptManager& Scripts() { return Player::Get<ITutorialScriptManager>(); }

    // Lists what an ended tutorial has left behind, such as locks and overlays.
    std::string Leftovers() const {
        const auto& lists = Player::Get<IUiAllowDenyListSystem>();
        std::string found;
        const std::pair<bool, const char*> checks[] = {
            {Scripts().HasActiveTutorial(), "a script"},
            {Player::Get<InputBlockerController>().IsActive(), "the blocker"},
            {Player::Get<WaitForNetworkScreenController>().IsActive(), "the wait screen"},
            {!lists.IsAllowListEmpty(), "the allow list"},
            {lists.IsTutorialIdOnDenyList("TURBO"), "the deny list"},
            {!Player::Get<TutorialHighlightGridCellManager>().HighlightedGridCells().empty(), "a cell"},
            {LawnHand::IsInBattle() && LawnHand::Phase() == "PausedForFtue", "the pause"},
        };
        for (const auto& [isLeft, what] : checks)
            if (isLeft) found += std::string(what) + "; ";
        for (const char* name : {"tutorialArrow", "overlayText", "cutout", "entrance/figure", "cellMarker",
                                 "prefab.Tutorial.ui_InvisibleFullScreenTapButton"})
            if (player.Sees(name)) found += std::string(name) + "; ";
        return found;
    }

    // Skips the greeting, which comes only before the first level.
    void StartAtLevel(int32_t level) {
        player.SetString("FtueExclusions", "Greeting,FirstPlay");
        player.ReachHub();
        Player::Get<TrackController>().SwitchLevel(level);
    }

    void OpenBattle() {
        player.Tap("openPreview");
        player.Tap("play");
    }

    Pupil pupil{player};
    LawnHand lawn{player};
};

}  // namespace Tallow
