#pragma once

#include "client/meta/tutorial/pointers/TutorialOverlay.h"
#include "engine/math/Vector2.h"

namespace grovenova {
enum CompassDirection : int;
}

namespace Tallow {

class ITutorialTargetingSystem;

// Shows one arrow at a time: at the edge of a target, or on its way from one target to another.
class TutorialBouncingArrowManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Shows the arrow at the edge of a target. The arrow points in `direction`, so it stands on the opposite
    // side of the target.
    void ShowBouncingArrow(const std::string& targetId, grovenova::CompassDirection direction,
                           Larkhill::Callback<> onShowComplete);
    // Moves the arrow from the start target to the end target, again and again. Does nothing unless the arrow
    // is shown.
    void StartDragAndDropLoop(const std::string& startTargetId, const std::string& endTargetId);
    void HideBouncingArrow() { _overlay.Hide(); }

    static Engine::Vector2 ConvertCompassDirectionToAnchoredDirection(grovenova::CompassDirection direction);

  private:
    ITutorialTargetingSystem* _targets = nullptr;
    TutorialOverlay _overlay{"prefab.Tutorial.ui_TutorialBouncingArrow", "WaitForBouncingArrowLoad"};
};

}  // namespace Tallow
