#pragma once

#include "client/meta/store/api/TransactionDto.h"
#include "client/ui/core/UIDataProvider.h"

namespace Tallow {

class GameEventManager;
class IGlobalDataTransfer;
class INavigationService;
class StoreDataManager;

// The base of the providers whose screens start purchases. When a purchase ends, this class unsubscribes from all
// events of the GameEventManager, also from those to which the derived class has subscribed.
class OfferPurchaseDataProvider : public UIDataProvider {
    INJECTABLE();

  protected:
    void StartTransaction(const TransactionDto& transaction);
    virtual void OnTransactionFinished() = 0;  // the purchase has succeeded, failed or been cancelled

    GameEventManager* _gameEventManager = nullptr;
    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
    StoreDataManager* _storeDataManager = nullptr;

  private:
    void TransactionFinished(const TransactionDto&);
};

}  // namespace Tallow
