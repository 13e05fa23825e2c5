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
    Vector2 delta{};  // since the event before
    Vector2 pressPosition{};
    double pressTime = 0;  // on the clock of Time::Real
    Vector2 wheel{};       // in units of a canvas: up and left are positive

    Ref<SceneObject> hit{};         // the foremost under the pointer
    Ref<SceneObject> pressedHit{};  // that which was, when it went down
    bool isDragging = false;
    bool isCancelled = false;  // it ends without the player's letting go

    // Of a drag, as it ends: off the screen if it was cancelled, so that it drops nothing on anybody.
    Vector2 PlaceOfRelease() const { return isCancelled ? Vector2{-1e5f, -1e5f} : position; }
};

// Components hear of pointers by having these interfaces. An event goes to the first object from the hit
// upwards that has an enabled handler of its kind, and there to all of them.

class IHoverHandler {
  public:
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

// What went down comes up: at the release, when another object's drag takes the pointer, when the handler is
// switched off, and when the pointer is cancelled.
class IPressHandler {
  public:
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    virtual void OnPointerUp(const PointerEvent&) {}
};

// Pressed and let go on this object, with no drag between. The position lies on it, also after a slip off its edge.
class IClickHandler {
  public:
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

// Hears of a drag that begins with a press on its object, and leaves the drag to whoever handles it, such as
// the list around a button. A drag that began ends.
class IDragWatcher {
  public:
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
};

class IDragHandler : public IDragWatcher {
  public:
    virtual void OnInitializePotentialDrag(const PointerEvent&) {}  // at the press
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual bool WaitsForDragThreshold() const { return true; }  // else the least move begins the drag
    virtual bool IsDraggedOut() const { return false; }  // it begins beside the object: a slip is a click
};

class IWheelHandler {
  public:
    virtual void OnScroll(const PointerEvent& event) = 0;
};

// The rest go to the selected object.

class ISelectHandler {
  public:
    virtual void OnSelect(const PointerEvent& event) = 0;
    virtual void OnDeselect(const PointerEvent& event) = 0;
};

// The enter key, while nothing covers the object.
class ISubmitHandler {
  public:
    virtual void OnSubmit(const PointerEvent& event) = 0;
};

struct KeyPress {
    Key key = Key::None;
    bool withShift = false;
    bool withControl = false;  // or command
};

class IKeyHandler {
  public:
    virtual void OnKey(const KeyPress& press) = 0;  // again and again while it is held
    virtual void OnText(std::string_view text) = 0;
};

}  // namespace Engine
