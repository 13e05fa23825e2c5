#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"

namespace Tallow {

// The store's interface to the SDK's purchase component. A development build may bind a subclass that fails
// on request.
class KestrelMtxServiceWrapper : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }

    virtual void RefreshAvailableCatalogItems();
    virtual std::vector<CatalogItemHandle> GetAvailableCatalogItems() const;
    virtual std::vector<MtxTransactionRef> GetRecoveredTransactions() const;

    // These functions return an error object. If its IsNull() is true, there was no error, and the callbacks
    // are called. After an error, they are not called.
    virtual KestrelErrorRef PurchaseItem(const std::string& itemSku, MtxTransactionCallback unverifiedReceipt,
                                         MtxTransactionCallback purchaseComplete);
    virtual KestrelErrorRef ResumeTransaction(const std::string& transactionId,
                                              MtxTransactionCallback unverifiedReceipt,
                                              MtxTransactionCallback purchaseComplete,
                                              MtxTransactionCallback onItemGranted,
                                              MtxTransactionCallback onTransactionComplete);
    virtual KestrelErrorRef GrantItem(const std::string& transactionId,
                                      KestrelBridge_MTXCatalogItem::Type itemType,
                                      MtxTransactionCallback onItemGranted);
    virtual KestrelErrorRef FinalizeTransaction(const std::string& transactionId,
                                                MtxTransactionCallback onTransactionComplete);
};

}  // namespace Tallow
