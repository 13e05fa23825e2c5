#pragma once

#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/meta/store/mtx/KestrelPurchaseService.h"
#include "client/meta/store/mtx/MtxOfferApi.h"

namespace Tallow {

class ILocalPrefs;
class MtxErrorHandler;
class StoreApi;
class StoreTelemetryDispatcher;

// Carries out one purchase at a time, once the player has committed to it. A purchase with real money is made
// through the SDK: the server checks the receipt, and only after that the SDK's transaction is marked as
// consumed. Any other purchase is a single call.
class TransactionController : public PostDataPropagationEventDispatcher {
    INJECTABLE();

  public:
    Larkhill::Event<> OnPurchaseInProgress;  // raised by ProcessTransaction when the purchase has begun
    // Raised when a purchase has ended, and the client's data contains its result. `success` is true if the
    // player gets something now.
    Larkhill::Event<bool /* success */, PurchaseFailed, const StoreOfferInfoPtr&> OnPurchaseComplete;

    static bool CanPurchase(const StoreOfferInfo& offerInfo);

    void ProcessTransaction(const StoreOfferInfoPtr& offerInfo, TransactionSource source);
    // Resumes a transaction that the SDK has kept unfinished. `offerInfo` may be null.
    void ProcessPendingTransaction(const StoreOfferInfoPtr& offerInfo,
                                   const IKestrelMtxTransaction& transaction);

  protected:
    virtual void KestrelMtxItemPurchased(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    virtual void ValidateAndRecordTransaction(const MtxTransactionRef& transaction);
    void HandleMtxPurchaseFailure(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    void InvokePurchaseFailure(PurchaseFailed reason) { Report(false, reason); }

    KestrelPurchaseService* _kestrelPurchaseService = nullptr;

  private:
    void PostConstruct() override;
    void BeginPurchase(const StoreOfferInfoPtr& offerInfo);
    MtxPurchaseResponseCallback CreatePaidCallback();
    void StartStorePurchase(TransactionSource source);
    static std::vector<InventoryResource> PaymentFor(const StoreOfferInfoPtr& offer);
    void MtxPurchaseValidationSucceeded(const MTXPurchaseRequest& request, bool isGranted);
    void MtxPurchaseValidationFailed(const MtxOfferPurchaseFailEventArgs& failure);
    bool WasReported(const std::string& transactionId) const;
    void Consume(const std::string& transactionId, const std::string& sku);
    void Report(bool success, PurchaseFailed reason = PurchaseFailed::None);

    StoreApi* _storeApi = nullptr;
    MtxOfferApi* _mtxOfferApi = nullptr;
    MtxErrorHandler* _mtxErrorHandler = nullptr;
    const MtxDataManager* _mtxDataManager = nullptr;
    StoreTelemetryDispatcher* _storeTelemetryDispatcher = nullptr;
    const InventoryDataSource* _inventoryDataSource = nullptr;
    ILocalPrefs* _localPrefs = nullptr;

    StoreOfferInfoPtr _offerToBeRewarded;
    // Identifies the purchase that the current flow is waiting for. An earlier purchase, whose flow was
    // closed, may succeed late. Then its contents are granted, but it is not reported to the current flow.
    Larkhill::HandleSource _purchase;
    MtxTransactionRef _activeMtxTransaction;  // of the current purchase, while the server checks the receipt
    std::string _recoveredTransactionId;      // empty if the current purchase is a new one
    TransactionSource _activeMtxTransactionSource = TransactionSource::Unknown;
};

}  // namespace Tallow
