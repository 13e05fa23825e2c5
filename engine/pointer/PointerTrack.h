#pragma once

#include "engine/pointer/Pointers.h"

namespace Engine {

// Follows one finger or the mouse, and tells those whom it touches.
class PointerTrack {
  public:
    explicit PointerTrack(int pointer) { _event.pointer = pointer; }

    int Pointer() const { return _event.pointer; }
    bool IsDown() const { return _isDown; }
    // Whether a press on this hit would reach an object that this pointer presses or may drag.
    bool Occupies(SceneObject* hit) const;

    void MoveTo(Vector2 position);
    void Press();
    void Release();
    void Cancel();
    void TurnWheel(Vector2 notches);
    // Notices what has moved under the pointer, or was switched off.
    void Refresh();

  private:
    // Where the pointer is, less the little that it may slip off the edge of what it presses.
    Vector2 Aim() const;
    void Hover(SceneObject* hit);
    void BeginDrag();
    void EndPress();
    void EndDrag();
    void End(bool mayClick);

    PointerEvent _event;
    bool _isDown = false;
    Ref<SceneObject> _hovered, _pressed, _toClick, _toDrag;
    Pointers::Receivers<IHoverHandler> _hoverHandlers;
    Pointers::Receivers<IPressHandler> _pressHandlers;
    Pointers::Receivers<IDragHandler> _dragHandlers;
    Pointers::Receivers<IDragWatcher> _watchersOfDragged, _watchersOfPressed;
};

}  // namespace Engine
