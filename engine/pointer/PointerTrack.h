#pragma once

#include "engine/pointer/Pointers.h"

namespace Engine {

// Follows one finger or the mouse, and calls the handlers of the objects that it touches.
class PointerTrack {
  public:
    explicit PointerTrack(int pointer) { _event.pointer = pointer; }

    int Pointer() const { return _event.pointer; }
    bool IsDown() const { return _isDown; }
    // True if this pointer is already using the object to which a press on `hit` would go.
    bool Occupies(SceneObject* hit) const;

    void MoveTo(Vector2 position);
    void Press();
    void Release();
    void Cancel();
    void TurnWheel(Vector2 notches);
    // Called once in each frame, because objects may have moved under the pointer, and handlers may have
    // been disabled.
    void Refresh();

  private:
    // Returns the point that counts as the pointer's position. Until a drag begins, this point is up to
    // DragThreshold nearer to where the press began, so that a finger that slips a little off the object
    // still hits it.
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
