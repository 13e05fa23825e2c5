#pragma once

#include "client/meta/tutorial/pointers/TutorialOverlay.h"
#include "engine/math/Vector2.h"

namespace Tallow {

class ITutorialTargetingSystem;

struct OverlayTextConfigData {
    std::string Message;  // shown without translation
    bool HasTarget = false;
    std::string TargetId;
    // With a target: the point of the box that faces the target, for example {0, 0.5} for the middle of the
    // box's left edge. Without a target: the place of the box on the screen, so {0, 0.5} puts it at the
    // middle of the screen's left edge.
    Engine::Vector2 PositionAnchor;
    Engine::Vector2 PositionOffset;  // from the target, in units of the canvas
};

// Shows one box of text at a time: on the screen, or beside a target with an arrow that points at it.
class TutorialOverlayTextManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr const char* TutorialOverlayTextPrefabId = "prefab.Tutorial.ui_TutorialOverlayText";

    void ShowOverlayText(const OverlayTextConfigData& configData, Larkhill::Callback<> onShowComplete);
    void HideOverlayText() { _overlay.Hide(); }
    // Shows the sign that asks the player to tap, or hides the sign if `isWaited` is false. Affects only the
    // text that is shown now.
    void ShowThatATapGoesOn(bool isWaited);

  private:
    ITutorialTargetingSystem* _targets = nullptr;
    TutorialOverlay _overlay{TutorialOverlayTextPrefabId, "WaitForOverlayLoad"};
};

// Shows a box of text in the middle of the screen until the player taps. It needs no script.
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
