#include "client/meta/liveops/ads/OfferPurchaseDataProvider.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(OfferPurchaseDataProvider, UIDataProvider, _gameEventManager, _globalDataTransfer,
              _navigationService, _storeDataManager)

void OfferPurchaseDataProvider::StartTransaction(TransactionSource source, const std::string& offerAlias) {
    Subscribe<&OfferPurchaseDataProvider::TransactionFinished>(_gameEventManager,
                                                               GameEvents::Store::TransactionComplete, this);
    Subscribe<&OfferPurchaseDataProvider::TransactionFinished>(_gameEventManager,
                                                               GameEvents::Store::TransactionCancelled, this);
    _globalDataTransfer->GiveData(TransactionDto{.Source = source, .OfferAlias = offerAlias});
    _navigationService->HandleNavigationRequest("open_transaction_flow");
}

void OfferPurchaseDataProvider::TransactionFinished(const TransactionDto&) {
    _gameEventManager->Unsubscribe(this);
    Close();
}

}  // namespace Tallow
