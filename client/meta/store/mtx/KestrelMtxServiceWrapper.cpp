#include "client/meta/store/mtx/KestrelMtxServiceWrapper.h"

#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"

namespace Tallow {

namespace {

MTXTransactionCallback Wrapping(MtxTransactionCallback callback) {
    return [callback](const MTXTransactionHandle& native) {
        callback(std::make_shared<KestrelMtxTransactionWrapper>(native));
    };
}

}  // namespace

void KestrelMtxServiceWrapper::RefreshAvailableCatalogItems() {
    KestrelBridge_MTX::RefreshAvailableCatalogItems();
}

std::vector<CatalogItemHandle> KestrelMtxServiceWrapper::GetAvailableCatalogItems() const {
    return KestrelBridge_MTX::GetAvailableCatalogItems();
}

std::vector<MtxTransactionRef> KestrelMtxServiceWrapper::GetRecoveredTransactions() const {
    std::vector<MtxTransactionRef> transactions;
    for (const MTXTransactionHandle& native : KestrelBridge_MTX::GetRecoveredTransactions())
        transactions.push_back(std::make_shared<KestrelMtxTransactionWrapper>(native));
    return transactions;
}

KestrelErrorRef KestrelMtxServiceWrapper::PurchaseItem(const std::string& itemSku,
                                                       MtxTransactionCallback unverifiedReceipt,
                                                       MtxTransactionCallback purchaseComplete) {
    return KestrelBridge_MTX::PurchaseItem(itemSku, Wrapping(unverifiedReceipt), Wrapping(purchaseComplete),
                                           "");
}

KestrelErrorRef KestrelMtxServiceWrapper::ResumeTransaction(const std::string& transactionId,
                                                            MtxTransactionCallback unverifiedReceipt,
                                                            MtxTransactionCallback purchaseComplete,
                                                            MtxTransactionCallback onItemGranted,
                                                            MtxTransactionCallback onTransactionComplete) {
    return KestrelBridge_MTX::ResumeTransaction(transactionId, Wrapping(unverifiedReceipt),
                                                Wrapping(purchaseComplete), Wrapping(onItemGranted),
                                                Wrapping(onTransactionComplete));
}

KestrelErrorRef KestrelMtxServiceWrapper::GrantItem(const std::string& transactionId,
                                                    KestrelBridge_MTXCatalogItem::Type itemType,
                                                    MtxTransactionCallback onItemGranted) {
    return KestrelBridge_MTX::ItemGranted(transactionId, itemType, Wrapping(onItemGranted));
}

KestrelErrorRef KestrelMtxServiceWrapper::FinalizeTransaction(const std::string& transactionId,
                                                              MtxTransactionCallback onTransactionComplete) {
    return KestrelBridge_MTX::FinalizeTransaction(transactionId, Wrapping(onTransactionComplete));
}

}  // namespace Tallow
