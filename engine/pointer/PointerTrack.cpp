#include "engine/pointer/PointerTrack.h"

#include <algorithm>
#include <utility>

#include "engine/core/Time.h"

namespace Engine {

using Pointers::FindHandler;
using Pointers::Receivers;

namespace {

// Returns the first object from `hit` upwards that can follow the movement. For example, a swipe up or a turn
// of the wheel over a carousel scrolls the list that the carousel is in. If no object can follow, returns the
// first one with a handler.
template <class Handler>
SceneObject* FindFollower(SceneObject* hit, Vector2 way) {
    SceneObject* const first = FindHandler<Handler>(hit);
    for (SceneObject* object = first; object; object = FindHandler<Handler>(object->Parent()))
        if (object->Get<Handler>()->CanFollow(way)) return object;
    return first;
}

}  // namespace

bool PointerTrack::Occupies(SceneObject* hit) const {
    return (_pressed && _pressed == FindHandler<IPressHandler>(hit)) ||
           (_toDrag && _toDrag == FindHandler<IDragHandler>(hit));
}

void PointerTrack::MoveTo(Vector2 position) {
    _event.delta = position - std::exchange(_event.position, position);
    Hover(Pointers::FindHit(Aim()));
    if (!_toDrag || _event.delta == Vector2{}) return;
    if (!_event.isDragging) {
        const IDragHandler* handler = _toDrag->Get<IDragHandler>();
        const int threshold = handler && handler->WaitsForDragThreshold() ? Pointers::DragThreshold() : 0;
        if (Distance(position, _event.pressPosition) < threshold) return;
        if (handler && handler->IsDraggedOut() && _toDrag == FindHandler<IDragHandler>(_event.hit)) return;
        BeginDrag();
    }
    if (!_dragHandlers.AreGone()) _dragHandlers.Tell(&IDragHandler::OnDrag, _event);
}

void PointerTrack::Press() {
    _isDown = true;
    _event.delta = {};
    _event.pressPosition = _event.position;
    _event.pressTime = Time::Real();
    _event.pressedHit = _event.hit;
    if (FindHandler<ISelectHandler>(_event.hit) != Pointers::Selected()) Pointers::Select(nullptr, _event);

    _toClick = FindHandler<IClickHandler>(_event.hit);
    _toDrag = FindHandler<IDragHandler>(_event.hit);
    _pressed = FindHandler<IPressHandler>(_event.hit);
    _pressHandlers = Receivers<IPressHandler>(_pressed);
    _dragHandlers = Receivers<IDragHandler>(_toDrag);
    if (!_pressed) _pressed = _toClick;
    _pressHandlers.Tell(&IPressHandler::OnPointerDown, _event);
    _dragHandlers.Tell(&IDragHandler::OnInitializePotentialDrag, _event);
}

void PointerTrack::Release() {
    if (_isDown) End(true);
    if (Pointer() != InputEvent::kMouse) Hover(nullptr);
}

void PointerTrack::Cancel() {
    _event.isCancelled = true;
    if (_isDown) End(false);
    Hover(nullptr);
    _event.isCancelled = false;
}

void PointerTrack::TurnWheel(Vector2 notches) {
    PointerEvent event = _event;
    event.wheel = Vector2{-notches.x, notches.y} * PointerEvent::kUnitsPerNotch;
    Pointers::Send(FindFollower<IWheelHandler>(event.hit, notches), &IWheelHandler::OnScroll, event);
}

void PointerTrack::Refresh() {
    if (_isDown || _hovered) Hover(Pointers::FindHit(Aim()));
    _event.isCancelled = true;
    if (_pressHandlers.AreGone()) {
        _toClick = nullptr;
        EndPress();
    }
    if (_dragHandlers.AreGone()) EndDrag();
    _event.isCancelled = false;
}

Vector2 PointerTrack::Aim() const {
    const Vector2 way = _event.position - _event.pressPosition;
    const float slip = _isDown && !_event.isDragging ? static_cast<float>(Pointers::DragThreshold()) : 0;
    return _event.position - way.Normalized() * std::min(slip, way.Length());
}

void PointerTrack::Hover(SceneObject* hit) {
    _event.hit = hit;
    SceneObject* hovered = FindHandler<IHoverHandler>(hit);
    if (hovered == _hovered) return;
    _hovered = hovered;
    std::exchange(_hoverHandlers, Receivers<IHoverHandler>(hovered))
        .Tell(&IHoverHandler::OnPointerExit, _event);
    _hoverHandlers.Tell(&IHoverHandler::OnPointerEnter, _event);
}

void PointerTrack::BeginDrag() {
    SceneObject* follower = FindFollower<IDragHandler>(_toDrag, _event.position - _event.pressPosition);
    if (_toDrag != follower) {
        _toDrag = follower;
        _dragHandlers = Receivers<IDragHandler>(follower);
        _dragHandlers.Tell(&IDragHandler::OnInitializePotentialDrag, _event);
    }
    const bool isPressedDragged = _pressed == _toDrag;
    _event.isDragging = true;
    _toClick = nullptr;
    _watchersOfDragged = Receivers<IDragWatcher>(_toDrag);
    // If the player drags a list by a button in it, also calls the button's watchers.
    if (_pressed && !_pressed->Get<IDragHandler>()) _watchersOfPressed = Receivers<IDragWatcher>(_pressed);
    _watchersOfDragged.Tell(&IDragWatcher::OnBeginDrag, _event);
    _watchersOfPressed.Tell(&IDragWatcher::OnBeginDrag, _event);
    if (!isPressedDragged) EndPress();
}

void PointerTrack::EndPress() {
    _pressed = nullptr;
    std::exchange(_pressHandlers, {}).Tell(&IPressHandler::OnPointerUp, _event);
}

void PointerTrack::EndDrag() {
    _toDrag = nullptr;
    _dragHandlers = {};
    std::exchange(_watchersOfDragged, {}).Tell(&IDragWatcher::OnEndDrag, _event);
    std::exchange(_watchersOfPressed, {}).Tell(&IDragWatcher::OnEndDrag, _event);
    _event.isDragging = false;
}

void PointerTrack::End(bool mayClick) {
    PointerEvent click = _event;
    click.position = Aim();
    _isDown = false;
    EndPress();
    SceneObject* toClick = std::exchange(_toClick, nullptr);
    if (mayClick && toClick && toClick == FindHandler<IClickHandler>(_event.hit))
        Receivers<IClickHandler>(toClick).Tell(&IClickHandler::OnPointerClick, click);
    EndDrag();
}

}  // namespace Engine
