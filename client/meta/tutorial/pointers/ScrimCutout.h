#pragma once

#include "client/meta/tutorial/pointers/TutorialOverlay.h"

namespace Tallow {

class ITutorialTargetingSystem;

// Darkens all of the screen but one target. For a target that is no part of the screens it shows nothing.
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
