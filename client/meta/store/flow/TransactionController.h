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
class TransactionController : public PostDataPropagationEventDispatcher {
    INJECTABLE();

  public:
    Larkhill::Event<> OnPurchaseInProgress;  // before ProcessTransaction returns
    // When the client's data shows the outcome.
    Larkhill::Event<bool /* success */, PurchaseFailed, const StoreOfferInfoPtr&> OnPurchaseComplete;

    static bool CanPurchase(const StoreOfferInfo& offerInfo);

    void ProcessTransaction(const StoreOfferInfoPtr& offerInfo, TransactionSource source);
    // For one that the SDK has kept unfinished. The offer may be none.
    void ProcessPendingTransaction(const StoreOfferInfoPtr& offerInfo,
                                   const IKestrelMtxTransaction& transaction);

  protected:
    virtual void KestrelMtxItemPurchased(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    virtual void ValidateAndRecordTransaction(const MtxTransactionRef& transaction);
    void MtxPurchaseValidationSucceeded(const MTXPurchaseRequest& request);
    void HandleMtxPurchaseFailure(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    void InvokePurchaseFailure(PurchaseFailed reason) { Report(false, reason); }

    KestrelPurchaseService* _kestrelPurchaseService = nullptr;

  private:
    void PostConstruct() override;
    void BeginPurchase(const StoreOfferInfoPtr& offerInfo);
    MtxPurchaseResponseCallback OnPaid();
    MtxPurchaseResponseCallback OnGranted();
    void StartStorePurchase(TransactionSource source);
    static std::vector<InventoryResource> PaymentFor(const StoreOfferInfoPtr& offer);
    void MtxPurchaseValidationFailed(const MtxOfferPurchaseFailEventArgs& failure);
    void KestrelMtxItemPurchaseComplete(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    void Report(bool success, PurchaseFailed reason = PurchaseFailed::None);

    StoreApi* _storeApi = nullptr;
    MtxOfferApi* _mtxOfferApi = nullptr;
    MtxErrorHandler* _mtxErrorHandler = nullptr;
    const MtxDataManager* _mtxDataManager = nullptr;
    StoreTelemetryDispatcher* _storeTelemetryDispatcher = nullptr;
    const InventoryDataSource* _inventoryDataSource = nullptr;

    StoreOfferInfoPtr _offerToBeRewarded;
    // The one that a flow waits for. What comes late for another, whose flow was taken away, is no outcome of this
    // one, but what was paid for is granted.
    Larkhill::HandleSource _purchase;
    MtxTransactionRef _activeMtxTransaction;    // its own, while the server checks the receipt
    MtxTransactionRef _lastRefusedTransaction;  // the one that a dismissed dialog was about
    TransactionSource _activeMtxTransactionSource = TransactionSource::Unknown;
};

}  // namespace Tallow
