#include "client/meta/store/models/OfferPurchaseDataProvider.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(OfferPurchaseDataProvider, UIDataProvider, _gameEventManager, _globalDataTransfer,
              _navigationService, _storeDataManager)

void OfferPurchaseDataProvider::StartTransaction(const TransactionDto& transaction) {
    Subscribe<&OfferPurchaseDataProvider::TransactionFinished>(_gameEventManager,
                                                               GameEvents::Store::TransactionComplete, this);
    Subscribe<&OfferPurchaseDataProvider::TransactionFinished>(_gameEventManager,
                                                               GameEvents::Store::TransactionCancelled, this);
    _globalDataTransfer->GiveData(transaction);
    _navigationService->HandleNavigationRequest("open_transaction_flow");
}

void OfferPurchaseDataProvider::TransactionFinished(const TransactionDto&) {
    _gameEventManager->Unsubscribe(this);
    OnTransactionFinished();
}

}  // namespace Tallow
