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
                   MtxPurchaseResponseCallback callback);
    // Resumes a transaction that was interrupted. Success only means that the player has paid. The server may
    // already have granted or refused the purchase, so ask the server first, and then call GrantItem.
    void ProcessPendingTransaction(const std::string& transactionId, MtxPurchaseResponseCallback callback);
    void FinalizeTransaction(const std::string& transactionId);

  private:
    // The callback of a caller that waits for one step. It becomes empty when it is called, so that it is
    // called only once.
    using Step = std::shared_ptr<MtxPurchaseResponseCallback>;
    using Handler = void (KestrelPurchaseService::*)(const Step&, const MtxTransactionRef&);

    static void Respond(const Step& step, MtxPurchaseStatus status, const MtxTransactionRef& transaction);
    MtxTransactionCallback UnlessFailed(const Step& step, Handler handler);
    void OnUnverifiedReceiptReceived(const Step& step, const MtxTransactionRef& transaction);
    void OnPurchaseComplete(const Step& step, const MtxTransactionRef& transaction);
    void OnAlreadyConsumed(const Step& step, const MtxTransactionRef& transaction);
    void OnItemGranted(const Step& step, const MtxTransactionRef& transaction);

    void Finalize(const Step& step, const std::string& transactionId);
    void FailIfRefused(const Step& step, const KestrelErrorRef& error);
    void CompleteTransactionWithError(const Step& step, const MtxTransactionRef& transaction);

    KestrelMtxServiceWrapper* _kestrelMtxWrapper = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    std::string _itemSku;  // the SKU of the last purchase, for failures that have no transaction
};

}  // namespace Tallow
