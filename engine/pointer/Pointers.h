#pragma once

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/EventList.h"
#include "engine/pointer/PointerEvent.h"

// Turns what fingers, mouse and keys do into the events of PointerEvent.h, once in each frame.
namespace Engine::Pointers {

// How many pixels a pointer has to move before its press becomes a drag.
int DragThreshold();
void SetDragThreshold(int pixels);

// If multi-touch is off, further fingers are ignored while one finger is down.
void SetMultiTouch(bool isOn);

// Raised for each press with its position, before the touched object gets the press.
EventList<Vector2>& AnyPress();

// Ends all presses and drags, without a click.
void CancelAll();

// Appends all objects that catch a touch at this point, front first.
void FindHits(Vector2 screen, std::vector<SceneObject*>& hits);
SceneObject* FindHit(Vector2 screen);
// True if a touch in the middle of the object's rectangle hits the object or one of its descendants.
bool IsUncovered(const SceneObject& object);

// The object that has the keyboard focus, or null. It loses the focus when the player presses elsewhere, and
// when its handlers are disabled.
SceneObject* Selected();
void Select(SceneObject* object, const PointerEvent& cause = {});

// Returns the first object from `hit` upwards that has an enabled handler of this kind, or null.
template <class Handler>
SceneObject* FindHandler(SceneObject* hit) {
    for (SceneObject* object = hit; object; object = object->Parent())
        for (Component* component : object->Components())
            if (component->IsActive() && ComponentType::Cast<Handler>(component)) return object;
    return nullptr;
}

// Remembers which handlers of one type were enabled on an object, so that the same handlers that are told of
// the beginning of a press, for example, are also told of its end.
template <class Handler>
class Receivers {
  public:
    Receivers() = default;
    explicit Receivers(SceneObject* object) {
        if (!object) return;
        for (Component* component : object->Components())
            if (component->IsActive() && ComponentType::Cast<Handler>(component))
                _components.push_back(component);
    }

    // True if there were any handlers, and all of them have been disabled or destroyed since.
    bool AreGone() const {
        for (Component* component : _components)
            if (component && component->IsActive()) return false;
        return !_components.empty();
    }

    // Calls the method on all handlers. If one of them throws, that is logged, and the others are still
    // called.
    template <class Method, class Event>
    void Tell(Method method, const Event& event) const {
        for (const Ref<Component>& component : std::vector(_components)) {
            try {
                if (component) (ComponentType::Cast<Handler>(component)->*method)(event);
            } catch (...) {
                Log::CurrentException("Pointer event");
            }
        }
    }

  private:
    std::vector<Ref<Component>> _components;
};

// Sends an event as if `hit` had been touched, and returns the object whose handlers got it:
//
//     Pointers::Send(hits[1], &IClickHandler::OnPointerClick, event);
template <class Handler>
Ref<SceneObject> Send(SceneObject* hit, void (Handler::*method)(const PointerEvent&),
                      const PointerEvent& event) {
    Ref<SceneObject> taker = FindHandler<Handler>(hit);
    Receivers<Handler>(taker).Tell(method, event);
    return taker;
}

}  // namespace Engine::Pointers
