#pragma once

#include "client/meta/tutorial/pointers/TutorialOverlay.h"

namespace Tallow {

class ITutorialTargetingSystem;

// Darkens the whole screen except one target. Shows nothing if the target is not part of the UI.
class TutorialScrimCutoutManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    void ShowCutout(const std::string& targetId, Larkhill::Callback<> onShowComplete);
    void HideCutout() { _overlay.Hide(); }

  private:
    ITutorialTargetingSystem* _targets = nullptr;
    TutorialOverlay _overlay{"prefab.Tutorial.ui_ScrimCutoutCircle", "WaitForScrimLoad"};
};

}  // namespace Tallow
