#pragma once

#include "engine/core/Component.h"
#include "engine/math/Color.h"
#include "engine/pointer/PointerEvent.h"
#include "engine/ui/Graphic.h"

namespace Engine {

enum class ControlState { Normal, Highlighted, Pressed, Disabled };

// The base class of all controls except ScrollRect. Using a control selects it, and the tint of a graphic
// shows its state. If you override a hook or a handler, call Selectable's, too.
class Selectable : public Component, public IHoverHandler, public IPressHandler, public ISelectHandler {
  public:
    Ref<Graphic> TargetGraphic;  // by default the graphic of its own object
    Color NormalTint = kWhite;
    Color HighlightedTint{0.94f, 0.94f, 0.94f, 1};
    Color PressedTint{0.82f, 0.82f, 0.82f, 1};
    Color DisabledTint{0.7f, 0.7f, 0.7f, 0.6f};
    float FadeTime = 0.08f;

    template <class T>
    static void Fields(FieldList<T>& f) {
        f("interactable", &T::_isInteractable)("SetInteractable", &T::SetInteractable);
        f("targetGraphic", &T::TargetGraphic)("fadeTime", &T::FadeTime);
        f("normalTint", &T::NormalTint)("highlightedTint", &T::HighlightedTint);
        f("pressedTint", &T::PressedTint)("disabledTint", &T::DisabledTint);
    }

    // True if SetInteractable and the canvas groups allow it.
    bool IsInteractable() const;
    bool IsSwitchedInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    virtual ControlState State() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

    void OnPointerEnter(const PointerEvent&) override { _isUnderPointer = true; }
    void OnPointerExit(const PointerEvent&) override { _isUnderPointer = false; }
    void OnPointerDown(const PointerEvent&) override { _isHeld = true; }
    void OnPointerUp(const PointerEvent&) override { _isHeld = false; }
    void OnSelect(const PointerEvent&) override {}
    void OnDeselect(const PointerEvent&) override {}

  protected:
    bool CanBeUsed() const { return IsActive() && IsInteractable(); }
    // Selects the control, so that it gets the keyboard focus. `cause` is the click or the press on the
    // control.
    void TakeKeys(const PointerEvent& cause);
    void SkipNextFade() { _fades = false; }

  private:
    Color TintOf(ControlState state) const;

    bool _isInteractable = true;
    bool _isUnderPointer = false, _isHeld = false;
    ControlState _shownState = ControlState::Normal;
    Color _fadesFrom;
    float _fadeLeft = 0;
    bool _fades = false;
};

}  // namespace Engine
