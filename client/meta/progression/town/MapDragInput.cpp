#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/PointerGameEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

// Broadcasts each drag that no control handles, in pixels, as game events, so that the scene behind the
// screen can move.
class MapDragInput final : public Larkhill::GameComponent, public Engine::IDragHandler {
    INJECTABLE(Larkhill::GameComponent, _gameEvents);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_dragBegin", &T::_dragBegin)("_drag", &T::_drag);
        f("_dragDelta", &T::_dragDelta)("_dragEnd", &T::_dragEnd);
    }

    void OnBeginDrag(const Engine::PointerEvent& event) override {
        _dragBegin.Broadcast(*_gameEvents, event.position);
    }
    void OnDrag(const Engine::PointerEvent& event) override {
        _drag.Broadcast(*_gameEvents, event.position);
        _dragDelta.Broadcast(*_gameEvents, event.delta);
    }
    void OnEndDrag(const Engine::PointerEvent& event) override {
        _dragEnd.Broadcast(*_gameEvents, event.position);
    }

  private:
    GameEventManager* _gameEvents = nullptr;
    PointerGameEvent _dragBegin, _drag, _dragDelta, _dragEnd;
};
AUTHORED(MapDragInput);

}  // namespace Tallow
