#pragma once

#include "client/foundation/events/PointerGameEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

class InputGate;

// Broadcasts events for clicks and drags on its object, with positions in pixels of the screen. Use it for
// things that are dragged out of a screen, such as a plant from its card.
class DraggableUI final : public Larkhill::GameComponent,
                          public Engine::IPressHandler,
                          public Engine::IClickHandler,
                          public Engine::IDragHandler {
    INJECTABLE();

  public:
    bool Interactable = true;
    bool IsButton = false;  // true: a drag begins only when the pointer leaves the object
    OrderedListeners<const Engine::PointerEvent&> OnBeginDragEvent, OnEndDragEvent, OnClickEvent;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Interactable", &T::Interactable)("_ignoreAllowDenyList", &T::_ignoreAllowDenyList);
        f("_beginDrag", &T::_beginDrag)("_endDrag", &T::_endDrag)("_drag", &T::_drag);
        f("_pointerDown", &T::_pointerDown)("_pointerClick", &T::_pointerClick)("_dragDelta", &T::_dragDelta);
    }

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;
    bool IsDraggedOut() const override { return IsButton; }

  private:
    bool MayDispatch() const;

    bool _ignoreAllowDenyList = false;
    // Decided when the drag begins, so that a tutorial that begins during the drag doesn't keep it from ending.
    bool _isDragAllowed = false;
    PointerGameEvent _beginDrag;  // passes the position where the press began, not the current one
    PointerGameEvent _endDrag, _drag, _pointerDown, _pointerClick, _dragDelta;
    InputGate* _inputGate = nullptr;
    GameEventManager* _gameEvents = nullptr;
};

// Sets how far a press must move to become a drag. In millimetres, the distance is the same on every screen
// with at least BaseDpi.
class DragThresholdSetter final : public Engine::Component {
  public:
    static constexpr int BaseDpi = 160;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_dragThreshold", &T::_dragThreshold);
    }

    void OnStart() override;

  private:
    int _dragThreshold = 10;  // in pixels on a screen with BaseDpi
};

}  // namespace Tallow
