#pragma once

#include "client/meta/store/mtx/KestrelMtxTransaction.h"
#include "client/meta/store/mtx/MtxErrorMappings.h"

namespace Tallow {

class GameEventManager;
class KestrelMtxServiceWrapper;

using MtxPurchaseResponseCallback = Larkhill::Action<MtxPurchaseStatus, const MtxTransactionRef&>;

// Takes a transaction through the steps of the SDK's purchase component. Each call gets exactly one callback,
// with the result of its own step. The callback may come before the call returns.
class KestrelPurchaseService final : public Larkhill::Object {
    INJECTABLE();

  public:
    void PurchaseItem(const std::string& sku, MtxPurchaseResponseCallback callback);
    // Consumes the payment, and finalizes the transaction.
    void GrantItem(const std::string& transactionId, KestrelBridge_MTXCatalogItem::Type itemType,
                   MtxPurchaseResponseCallback completeCallback);
    // Resumes a transaction where it stopped. Calls `responseCallback` if it fails or still has to be
    // granted, and otherwise `completeCallback`.
    void ProcessPendingTransaction(const std::string& transactionId,
                                   MtxPurchaseResponseCallback responseCallback,
                                   MtxPurchaseResponseCallback completeCallback);
    void FinalizeTransaction(const std::string& transactionId);

  private:
    // The callbacks of the caller that is waiting for a step.
    struct Callers {
        MtxPurchaseResponseCallback onResponse;  // called for a payment, and for any failure
        MtxPurchaseResponseCallback onComplete;  // called for a finalized transaction

        void Respond(MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    };
    using Step = std::shared_ptr<Callers>;
    using Handler = void (KestrelPurchaseService::*)(const Step&, const MtxTransactionRef&);

    MtxTransactionCallback UnlessFailed(const Step& step, Handler handler);
    MtxTransactionCallback OnTransactionComplete(const Step& step);
    void OnUnverifiedReceiptReceived(const Step& step, const MtxTransactionRef& transaction);
    void OnPurchaseComplete(const Step& step, const MtxTransactionRef& transaction);
    void OnItemGranted(const Step& step, const MtxTransactionRef& transaction);

    void Finalize(const Step& step, const std::string& transactionId);
    void FailIfRefused(const Step& step, const KestrelErrorRef& error);
    void CompleteTransactionWithError(const Step& step, const MtxTransactionRef& transaction);

    KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    std::string _itemSku;  // of the last purchase, for failures without a transaction
};

}  // namespace Tallow
