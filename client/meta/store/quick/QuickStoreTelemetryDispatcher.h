#pragma once

#include "client/foundation/events/GameEvents.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class GameEventManager;

// Reports how visits to the quick stores end.
class QuickStoreTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnCancelled(const QuickStoreUserActionEventArgs& visit) { Dispatch(visit, "cancel"); }
    void OnNavigatedToStore(const QuickStoreUserActionEventArgs& visit) { Dispatch(visit, "visit_store"); }
    void OnCompletedPurchase(const QuickStoreUserPurchaseEventArgs& purchase);
    void Dispatch(const QuickStoreUserActionEventArgs& visit, const char* option);

    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
