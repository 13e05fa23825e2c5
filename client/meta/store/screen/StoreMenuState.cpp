#include "client/meta/store/screen/StoreMenuState.h"

#include "client/foundation/events/GameEvents.h"
#include "client/ui/screens/StateBehaviours.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void StoreMenuState::OnEnterSubstate() { _navigationService->HandleNavigationRequest("enter_store"); }

// Components of the store's navigation state. They broadcast an event when the player enters or leaves the
// store.
class StoreEntryEventTrigger final : public OnStatelyStateEntryEventTrigger {
    const GameEvent<>& Event() const override { return GameEvents::Store::StoreEntry; }
};
AUTHORED(StoreEntryEventTrigger);

class StoreExitEventTrigger final : public StatelyStateExitEventTrigger {
    const GameEvent<>& Event() const override { return GameEvents::Store::StoreExit; }
};
AUTHORED(StoreExitEventTrigger);

}  // namespace Tallow
