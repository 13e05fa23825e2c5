#include "client/ui/dragging/DraggableOnlyUI.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

AUTHORED(DraggableOnlyUI);
INJECT_FIELDS(DraggableOnlyUI, GameComponent, _allowDenyList, _gameEvents)

void DraggableOnlyUI::OnPointerDown(const Engine::PointerEvent& event) {
    _lastTarget = Engine::Pointers::Send(FindBeneath(event.position), &IPressHandler::OnPointerDown, event);
}

// Sends the release to the object that got the press, because that object would otherwise stay pressed.
void DraggableOnlyUI::OnPointerUp(const Engine::PointerEvent& event) {
    Engine::Pointers::Send(_lastTarget, &IPressHandler::OnPointerUp, event);
}

void DraggableOnlyUI::OnPointerClick(const Engine::PointerEvent& event) {
    _lastTarget = Engine::Pointers::Send(FindBeneath(event.position), &IClickHandler::OnPointerClick, event);
}

void DraggableOnlyUI::OnDrag(const Engine::PointerEvent& event) {
    Dispatch(_drag, event.position);
    Dispatch(_dragDelta, event.delta);
}

void DraggableOnlyUI::Dispatch(PointerGameEvent& event, Engine::Vector2 value) {
    if (Interactable && (_ignoreAllowDenyList || _allowDenyList->IsObjectAllowed(Object())))
        event.Broadcast(*_gameEvents, value);
}

Engine::SceneObject* DraggableOnlyUI::FindBeneath(Engine::Vector2 position) const {
    std::vector<Engine::SceneObject*> hits;
    Engine::Pointers::FindHits(position, hits);
    const auto own = std::ranges::find(hits, &Object());
    return hits.end() - own > 1 ? own[1] : nullptr;
}

}  // namespace Tallow
