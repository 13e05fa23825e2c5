#pragma once

#include "client/foundation/events/PointerGameEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

class IUiAllowDenyListSystem;

// Broadcasts events for drags on its object, and passes presses and clicks on to the object beneath it.
class DraggableOnlyUI final : public Larkhill::GameComponent,
                              public Engine::IPressHandler,
                              public Engine::IClickHandler,
                              public Engine::IDragHandler {
    INJECTABLE();

  public:
    bool Interactable = true;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Interactable", &T::Interactable)("_ignoreAllowDenyList", &T::_ignoreAllowDenyList);
        f("_beginDrag", &T::_beginDrag)("_endDrag", &T::_endDrag);
        f("_drag", &T::_drag)("_dragDelta", &T::_dragDelta);
    }

    Engine::SceneObject* TryGetLastPassthroughTarget() const { return _lastTarget; }

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override {
        Dispatch(_beginDrag, event.pressPosition);
    }
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override { Dispatch(_endDrag, event.position); }

  private:
    void Dispatch(PointerGameEvent& event, Engine::Vector2 value);
    Engine::SceneObject* FindBeneath(Engine::Vector2 position) const;

    bool _ignoreAllowDenyList = false;
    PointerGameEvent _beginDrag, _endDrag, _drag, _dragDelta;
    Engine::Ref<Engine::SceneObject> _lastTarget;
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    GameEventManager* _gameEvents = nullptr;
};

}  // namespace Tallow
