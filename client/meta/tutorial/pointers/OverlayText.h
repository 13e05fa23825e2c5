#pragma once

#include "client/meta/tutorial/pointers/TutorialOverlay.h"
#include "engine/math/Vector2.h"

namespace Tallow {

class ITutorialTargetingSystem;

struct OverlayTextConfigData {
    std::string Message;  // shown as it stands
    bool HasTarget = false;
    std::string TargetId;
    Engine::Vector2
        PositionAnchor;  // the point of the box that faces the target, or lies on that of the screen
    Engine::Vector2 PositionOffset;  // from the target, in units of the canvas
};

// Shows one box of text at a time: on the screen, or beside a target with a tail that points at it.
class TutorialOverlayTextManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* TutorialOverlayTextPrefabId = "prefab.Tutorial.ui_TutorialOverlayText";

    void ShowOverlayText(const OverlayTextConfigData& configData, Larkhill::Callback<> onShowComplete);
    void HideOverlayText() { _overlay.Hide(); }
    void ShowThatATapGoesOn(bool isWaited);  // on the text that is shown, if any

  private:
    ITutorialTargetingSystem* _targets = nullptr;
    TutorialOverlay _overlay{TutorialOverlayTextPrefabId, "WaitForOverlayLoad"};
};

// The same box in the middle of the screen, outside of any script, until the player taps.
class NonLocalizedTextOverlayAction final : public Larkhill::Object {
  public:
    explicit NonLocalizedTextOverlayAction(std::string text) : _text(std::move(text)) {}

    void ShowPopup(Larkhill::Callback<> onCompleted);
    void Hide() { _overlay.Hide(); }  // without calling back

  private:
    void ListenForTap();
    void OnTap();

    const std::string _text;
    TutorialOverlay _overlay{TutorialOverlayTextManager::TutorialOverlayTextPrefabId,
                             "WaitForOverlayInputBlockId"};
    Larkhill::Callback<> _onCompleted;
    double _startShowTime = 0;
};

}  // namespace Tallow
