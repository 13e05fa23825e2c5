#include "client/combat/hud/binders/LoadoutSeedPacketButtonBinder.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(LoadoutSeedPacketButtonBinder);
INJECT_FIELDS(LoadoutSeedPacketButtonBinder, SmartBinderBase, _gameEvents, _allowDenyList)

bool LoadoutSeedPacketButtonBinder::CanInteract() const {
    return IsBound() && _allowDenyList->IsObjectAllowed(Object());
}

void LoadoutSeedPacketButtonBinder::Broadcast(
    const GameEvent<GameEvents::Combat::SeedPacketClickedArgs>& event, Engine::Vector2 position) {
    _gameEvents->Broadcast(event, {LoadoutIndex(), {position.x, position.y, 0}});
}

void LoadoutSeedPacketButtonBinder::OnPointerDown(const Engine::PointerEvent& event) {
    if (CanInteract()) Broadcast(GameEvents::Combat::SeedPacketDown, event.position);
}

void LoadoutSeedPacketButtonBinder::OnPointerUp(const Engine::PointerEvent& event) {
    Broadcast(GameEvents::Combat::SeedPacketUp, event.position);
}

void LoadoutSeedPacketButtonBinder::OnPointerClick(const Engine::PointerEvent& event) {
    OnInteractAttempted(&event);
    if (!CanInteract()) return;
    Broadcast(GameEvents::Combat::SeedPacketClicked, event.position);
    OnInteractSucceeded(&event);
}

void LoadoutSeedPacketButtonBinder::OnBeginDrag(const Engine::PointerEvent& event) {
    _isDragAllowed = CanInteract();
    if (_isDragAllowed) Broadcast(GameEvents::Combat::SeedPacketDragBegin, event.pressPosition);
}

void LoadoutSeedPacketButtonBinder::OnDrag(const Engine::PointerEvent& event) {
    if (!_isDragAllowed) return;
    _gameEvents->Broadcast(GameEvents::Combat::UiDragged, {event.position.x, event.position.y, 0});
}

void LoadoutSeedPacketButtonBinder::OnEndDrag(const Engine::PointerEvent& event) {
    if (_isDragAllowed) Broadcast(GameEvents::Combat::SeedPacketDragEnd, event.PlaceOfRelease());
}

}  // namespace Tallow
