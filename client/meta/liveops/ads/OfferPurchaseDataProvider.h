#pragma once

#include "client/meta/store/api/TransactionDto.h"
#include "client/ui/core/UIDataProvider.h"

namespace Tallow {

class GameEventManager;
class IGlobalDataTransfer;
class INavigationService;
class StoreDataManager;

// The base of the providers of screens that sell a single store offer. The screen closes when the purchase
// has been completed or cancelled.
class OfferPurchaseDataProvider : public UIDataProvider {
    INJECTABLE();

  protected:
    void StartTransaction(TransactionSource source, const std::string& offerAlias);
    virtual void Close() = 0;

    GameEventManager* _gameEventManager = nullptr;
    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
    StoreDataManager* _storeDataManager = nullptr;

  private:
    void TransactionFinished(const TransactionDto&);
};

}  // namespace Tallow
