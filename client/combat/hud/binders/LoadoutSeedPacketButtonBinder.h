#pragma once

#include "client/foundation/events/GameEvents.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/pointer/PointerEvent.h"

namespace Tallow {

class GameEventManager;
class IUiAllowDenyListSystem;

// Turns touches on a seed packet into events for the battle's input. The model's value is the packet's
// loadout index.
class LoadoutSeedPacketButtonBinder final : public UIBinderBase<IntModel>,
                                            public ITallowSelectable,
                                            public Engine::IPressHandler,
                                            public Engine::IClickHandler,
                                            public Engine::IDragHandler {
    INJECTABLE();

  public:
    int32_t LoadoutIndex() const { return IsBound() ? DataContext()->AsInt() : -1; }

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;
    bool IsDraggedOut() const override { return true; }

  private:
    bool CanInteract() const;
    void Broadcast(const GameEvent<GameEvents::Combat::SeedPacketClickedArgs>& event,
                   Engine::Vector2 position);

    bool _isDragAllowed = false;  // decided when the drag begins, as in DraggableUI
    GameEventManager* _gameEvents = nullptr;
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
};

}  // namespace Tallow
