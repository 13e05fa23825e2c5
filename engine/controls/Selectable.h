#pragma once

#include "engine/core/Component.h"
#include "engine/math/Color.h"
#include "engine/pointer/PointerEvent.h"
#include "engine/ui/Graphic.h"

namespace Engine {

enum class ControlState { Normal, Highlighted, Pressed, Disabled };

// What all controls have in common: who uses one selects it, and a graphic shows their state by its tint. Those
// who override a hook or a handler call this one's, too.
class Selectable : public Component, public IHoverHandler, public IPressHandler, public ISelectHandler {
  public:
    Ref<Graphic> TargetGraphic;  // that of its own object, if none is given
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

    // By its own switch, and by the canvas groups above it.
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
    void TakeKeys(const PointerEvent& cause);  // by the click or the press that uses it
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
