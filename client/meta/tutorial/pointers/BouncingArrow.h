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
    // It points in that direction, from the side where the direction comes from.
    void ShowBouncingArrow(const std::string& targetId, grovenova::CompassDirection direction,
                           Larkhill::Callback<> onShowComplete);
    void StartDragAndDropLoop(const std::string& startTargetId,
                              const std::string& endTargetId);  // if it shows
    void HideBouncingArrow() { _overlay.Hide(); }

    static Engine::Vector2 ConvertCompassDirectionToAnchoredDirection(grovenova::CompassDirection direction);

  private:
    ITutorialTargetingSystem* _targets = nullptr;
    TutorialOverlay _overlay{"prefab.Tutorial.ui_TutorialBouncingArrow", "WaitForBouncingArrowLoad"};
};

}  // namespace Tallow
