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

// Without it, further fingers are ignored while one is down.
void SetMultiTouch(bool isOn);

// Raised for each press with its place, before it goes to whatever is touched.
EventList<Vector2>& AnyPress();

// Ends all presses and drags, without a click.
void CancelAll();

// Appends all objects that catch a touch at this point, front first.
void FindHits(Vector2 screen, std::vector<SceneObject*>& hits);
SceneObject* FindHit(Vector2 screen);
// Whether a touch in the middle of its rectangle arrives at the object or below it.
bool IsUncovered(const SceneObject& object);

// The object that gets the keys. A press elsewhere ends that, and so does switching it off.
SceneObject* Selected();
void Select(SceneObject* object, const PointerEvent& cause = {});

// The first object from `hit` upwards that has an enabled handler of this kind, or none.
template <class Handler>
SceneObject* FindHandler(SceneObject* hit) {
    for (SceneObject* object = hit; object; object = object->Parent())
        for (Component* component : object->Components())
            if (component->IsActive() && ComponentType::Cast<Handler>(component)) return object;
    return nullptr;
}

// The enabled handlers of a kind on one object, as they were when this was made: the same that heard a
// beginning can so be told of its end.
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

    // There were some, and all of them are switched off or destroyed by now.
    bool AreGone() const {
        for (Component* component : _components)
            if (component && component->IsActive()) return false;
        return !_components.empty();
    }

    // What one throws is logged, and the others hear it all the same.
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

// Hands an event on as if `hit` had been touched, and gives the object that took it:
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
