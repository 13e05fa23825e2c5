#pragma once

#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/meta/store/mtx/KestrelPurchaseService.h"
#include "client/meta/store/mtx/MtxOfferApi.h"

namespace Tallow {

class MtxErrorHandler;
class StoreApi;
class StoreTelemetryDispatcher;

// Carries out one purchase at a time, once the player has committed to it. Real money goes from the SDK to
// the server's receipt check, and is consumed only after that; all else is one call.
class TransactionController : public PostDataPropagationEventDispatcher, public IIgnorableObject {
    INJECTABLE();

  public:
    Larkhill::Event<> OnPurchaseInProgress;  // before ProcessTransaction returns
    // When the client's data shows the outcome. A refusal is told again when its dialog is dismissed.
    Larkhill::Event<bool /* success */, PurchaseFailed, const StoreOfferInfoPtr&> OnPurchaseComplete;

    static bool CanPurchase(const StoreOfferInfo& offerInfo);

    void ProcessTransaction(const StoreOfferInfoPtr& offerInfo, TransactionSource source);
    // For one that the SDK has kept unfinished. The offer may be none.
    void ProcessPendingTransaction(const StoreOfferInfoPtr& offerInfo,
                                   const IKestrelMtxTransaction& transaction);

    void Ignore(const TallowError&) override { InvokePurchaseFailure(PurchaseFailed::None); }

  protected:
    virtual void KestrelMtxItemPurchased(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    virtual void ValidateAndRecordTransaction(const MtxTransactionRef& transaction);
    void MtxPurchaseValidationSucceeded(const MTXPurchaseRequest& request);
    void HandleMtxPurchaseFailure(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    void InvokePurchaseFailure(PurchaseFailed reason) { Report(false, reason); }

    KestrelPurchaseService* _kestrelPurchaseService = nullptr;

  private:
    void BeginPurchase(const StoreOfferInfoPtr& offerInfo);
    void StartStorePurchase(TransactionSource source);
    std::vector<InventoryResource> Payment() const;
    void MtxPurchaseValidationFailed(const MtxOfferPurchaseFailEventArgs& failure);
    void StopListeningToReceiptCheck();
    void KestrelMtxItemPurchaseComplete(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    void Report(bool success, PurchaseFailed reason = PurchaseFailed::None);

    StoreApi* _storeApi = nullptr;
    MtxOfferApi* _mtxOfferApi = nullptr;
    MtxErrorHandler* _mtxErrorHandler = nullptr;
    const MtxDataManager* _mtxDataManager = nullptr;
    StoreTelemetryDispatcher* _storeTelemetryDispatcher = nullptr;
    const InventoryDataSource* _inventoryDataSource = nullptr;

    StoreOfferInfoPtr _offerToBeRewarded;
    int _purchaseNumber = 0;
    int _checkedPurchase = 0;                   // the one that the server checks a receipt for
    MtxTransactionRef _activeMtxTransaction;    // whose receipt the server has
    MtxTransactionRef _lastRefusedTransaction;  // the one that a dismissed dialog was about
    TransactionSource _activeMtxTransactionSource = TransactionSource::Unknown;
};

}  // namespace Tallow
