#include "client/ui/dragging/DraggableUI.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

AUTHORED(DraggableUI);
AUTHORED(DragThresholdSetter);

INJECT_FIELDS(DraggableUI, GameComponent, _inputGate, _gameEvents)

bool DraggableUI::MayDispatch() const {
    constexpr bool kIgnorePanelTransitions = true;
    return Interactable && _inputGate->CanInteract(Object(), _ignoreAllowDenyList, kIgnorePanelTransitions);
}

void DraggableUI::OnPointerDown(const Engine::PointerEvent& event) {
    if (MayDispatch()) _pointerDown.Broadcast(*_gameEvents, event.position);
}

// If the object has just appeared where the player was already tapping, it ignores taps for kTimeToSee.
// Buttons ignore them for longer, but the objects with a DraggableUI, such as the lawn and the tools, don't
// appear suddenly.
void DraggableUI::OnPointerClick(const Engine::PointerEvent& event) {
    if (!_inputGate->TakesTap(Object(), event, InputGate::kTimeToSee) || !MayDispatch()) return;
    OnClickEvent(event);
    _pointerClick.Broadcast(*_gameEvents, event.position);
}

void DraggableUI::OnBeginDrag(const Engine::PointerEvent& event) {
    _isDragAllowed = MayDispatch();
    if (!_isDragAllowed) return;
    OnBeginDragEvent(event);
    _beginDrag.Broadcast(*_gameEvents, event.pressPosition);
}

void DraggableUI::OnDrag(const Engine::PointerEvent& event) {
    if (!_isDragAllowed) return;
    _drag.Broadcast(*_gameEvents, event.position);
    _dragDelta.Broadcast(*_gameEvents, event.delta);
}

void DraggableUI::OnEndDrag(const Engine::PointerEvent& event) {
    if (!_isDragAllowed) return;
    OnEndDragEvent(event);
    _endDrag.Broadcast(*_gameEvents, event.PlaceOfRelease());
}

void DragThresholdSetter::OnStart() {
    const int scaled = static_cast<int>(Engine::Screen::Dpi() * _dragThreshold / BaseDpi);
    Engine::Pointers::SetDragThreshold(std::max(_dragThreshold, scaled));
}

}  // namespace Tallow
