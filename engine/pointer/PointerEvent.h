#pragma once

#include <string_view>

#include "engine/core/Ref.h"
#include "engine/platform/Input.h"

namespace Engine {

class SceneObject;

// What a finger, or the mouse with its left button, is doing. Positions are pixels from the lower left.
struct PointerEvent {
    static constexpr float kUnitsPerNotch = 60;

    int pointer = InputEvent::kMouse;
    Vector2 position{};
    Vector2 delta{};  // the movement since the last event
    Vector2 pressPosition{};
    double pressTime = 0;  // the time of the press, by Time::Real
    Vector2 wheel{};       // in units of a canvas: up and left are positive

    Ref<SceneObject> hit{};         // the foremost object under the pointer
    Ref<SceneObject> pressedHit{};  // the foremost object when the pointer went down
    bool isDragging = false;
    bool isCancelled = false;  // true if the press or drag ends, but not because of the player

    // Returns where a drag ends. For a cancelled drag, that is off the screen, so that nothing is dropped
    // on an object.
    Vector2 PlaceOfRelease() const { return isCancelled ? Vector2{-1e5f, -1e5f} : position; }
};

// Components get pointer events by implementing these interfaces. An event goes to the object that was hit,
// if it has an enabled handler for the event, or else to its nearest parent that has one. All enabled
// handlers on that object get the event.

class IHoverHandler {
  public:
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

// Each OnPointerDown is followed by an OnPointerUp: when the pointer is released or cancelled, when another
// object takes over the pointer for a drag, or when the handler is disabled.
class IPressHandler {
  public:
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    virtual void OnPointerUp(const PointerEvent&) {}
};

// Called if the pointer was pressed and released on this object, without a drag in between. The event's
// position is on the object, even if the pointer has slipped a little off its edge.
class IClickHandler {
  public:
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

// Gets the beginning and the end of each drag that begins with a press on its object, even if another object
// handles the drag, such as the list around a button. Each OnBeginDrag is followed by an OnEndDrag. The
// object must also handle presses, clicks or drags.
class IDragWatcher {
  public:
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
};

class IDragHandler : public IDragWatcher {
  public:
    virtual void OnInitializePotentialDrag(const PointerEvent&) {}  // called at the press
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual bool WaitsForDragThreshold() const { return true; }  // if false, the least move begins the drag
    // If true, a drag begins only when the pointer leaves the object. Until then, a release is a click.
    virtual bool IsDraggedOut() const { return false; }
    // If false, a drag in this direction goes to the nearest parent that can follow it.
    virtual bool CanFollow(Vector2 /*way*/) const { return true; }
};

class IWheelHandler {
  public:
    virtual void OnScroll(const PointerEvent& event) = 0;
    // If false, a turn of the wheel in this direction goes to the nearest parent that can follow it.
    virtual bool CanFollow(Vector2 /*way*/) const { return true; }
};

// ---- The events of the following handlers go to the selected object.

class ISelectHandler {
  public:
    virtual void OnSelect(const PointerEvent& event) = 0;
    virtual void OnDeselect(const PointerEvent& event) = 0;
};

// Called for the enter key while the object has the keyboard focus, unless something covers the object.
class ISubmitHandler {
  public:
    virtual void OnSubmit(const PointerEvent& event) = 0;
};

struct KeyPress {
    Key key = Key::None;
    bool withShift = false;
    bool withControl = false;  // true for the command key, too
};

class IKeyHandler {
  public:
    virtual void OnKey(const KeyPress& press) = 0;  // called again and again while the key is held
    virtual void OnText(std::string_view text) = 0;
};

}  // namespace Engine
