#include "engine/controls/Selectable.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"
#include "engine/ui/CanvasGroup.h"

namespace Engine {

AUTHORED(Selectable);

bool Selectable::IsInteractable() const { return _isInteractable && CanvasGroup::AllowInteraction(Object()); }

ControlState Selectable::State() const {
    if (!IsInteractable()) return ControlState::Disabled;
    if (!_isUnderPointer) return ControlState::Normal;
    return _isHeld ? ControlState::Pressed : ControlState::Highlighted;
}

void Selectable::OnEnabled() {
    if (!TargetGraphic) TargetGraphic = Object().Get<Graphic>();
    SkipNextFade();
}

void Selectable::OnDisabled() {
    _isHeld = false;
    if (TargetGraphic) TargetGraphic->Tint = NormalTint;
}

void Selectable::OnLateFrame() {
    if (!TargetGraphic) return;
    const ControlState state = State();
    if (std::exchange(_shownState, state) != state) {
        _fadesFrom = TargetGraphic->Tint;
        _fadeLeft = FadeTime;
    }
    _fadeLeft = std::exchange(_fades, true) ? std::max(_fadeLeft - Time::RealDelta(), 0.0f) : 0;
    TargetGraphic->Tint =
        _fadeLeft > 0 ? Lerp(TintOf(state), _fadesFrom, _fadeLeft / FadeTime) : TintOf(state);
}

void Selectable::TakeKeys(const PointerEvent& cause) {
    if (IsInteractable()) Pointers::Select(&Object(), cause);
}

Color Selectable::TintOf(ControlState state) const {
    const Color tints[] = {NormalTint, HighlightedTint, PressedTint, DisabledTint};
    return tints[static_cast<int>(state)];
}

}  // namespace Engine
