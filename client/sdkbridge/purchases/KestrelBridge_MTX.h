#pragma once

#include <functional>

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"

namespace Tallow {

enum class KestrelBridge_PromotedPaymentAction : int32_t {
    PROMOTED_PAYMENT_DELAY,
    PROMOTED_PAYMENT_ACKNOWLEDGED
};
enum class KestrelBridge_StorePromotionVisibility : int32_t { DEFAULT, HIDE, SHOW };

using MTXTransactionCallback = Larkhill::Action<const MTXTransactionHandle&>;
using MTXPromotedItemsCallback =
    Larkhill::Callback<const std::vector<std::string>& /* skus */, const KestrelErrorHandle&>;
using MTXStorePromotionVisibilityCallback =
    Larkhill::Callback<KestrelBridge_StorePromotionVisibility, const KestrelErrorHandle&>;
// Called on the SDK's thread, which waits for the result.
using MTXPromotedPaymentCallback = std::function<KestrelBridge_PromotedPaymentAction(const std::string& sku)>;

// Purchases for real money. A purchase takes several steps, and a function begins each step. If the step
// can't begin, the function returns the error. If the step fails later, the callback gets a transaction that
// contains the error.
namespace KestrelBridge_MTX {

inline constexpr int32_t ERROR_BILLING_UNAVAILABLE = 10001;
inline constexpr int32_t ERROR_USER_CANCELED = 10002;
inline constexpr int32_t ERROR_ITEM_ALREADY_PURCHASED = 10003;
inline constexpr int32_t ERROR_ITEM_UNAVAILABLE = 10004;
inline constexpr int32_t ERROR_PURCHASE_VERIFICATION_FAILED = 10005;

inline constexpr const char* NOTIFICATION_REFRESH_CATALOG_FINISHED =
    "kestrel.notification.mtx.refreshcatalogfinished";
inline constexpr const char* NOTIFICATION_RESTORE_PURCHASED_TRANSACTIONS_FINISHED =
    "kestrel.notification.mtx.restorepurchasedtransactionsfinished";
inline constexpr const char* NOTIFICATION_TRANSACTIONS_RECOVERED =
    "kestrel.notification.mtx.transactionsrecovered";

KestrelErrorHandle PurchaseItem(const std::string& sku, MTXTransactionCallback receiptCallback,
                                MTXTransactionCallback purchaseCallback, const OptionalText& metadata);
KestrelErrorHandle ItemGranted(const std::string& transactionId, KestrelBridge_MTXCatalogItem::Type itemType,
                               MTXTransactionCallback callback);
KestrelErrorHandle FinalizeTransaction(const std::string& transactionId, MTXTransactionCallback callback);
KestrelErrorHandle ResumeTransaction(const std::string& transactionId, MTXTransactionCallback receiptCallback,
                                     MTXTransactionCallback purchaseCallback,
                                     MTXTransactionCallback itemGrantedCallback,
                                     MTXTransactionCallback finalizeCallback);

void RestorePurchasedTransactions();  // posts a notice when it has finished
std::vector<MTXTransactionHandle> GetPurchasedTransactions();
std::vector<MTXTransactionHandle> GetPendingTransactions();
std::vector<MTXTransactionHandle> GetRecoveredTransactions();

void RefreshAvailableCatalogItems();  // posts a notice when it has finished
std::vector<CatalogItemHandle> GetAvailableCatalogItems();

void SetPlatformParameters(const KestrelTextMap& parameters);
void RefreshReceipt(MTXCompletionCallback callback);

void RegisterPromotedPaymentHandler(MTXPromotedPaymentCallback callback);
void FetchStorePromotionOrder(MTXPromotedItemsCallback callback);
void UpdateStorePromotionOrder(const std::vector<std::string>& skus, MTXCompletionCallback callback);
void FetchStorePromotionVisibility(const std::string& sku, MTXStorePromotionVisibilityCallback callback);
void UpdateStorePromotionVisibility(const std::string& sku, KestrelBridge_StorePromotionVisibility visibility,
                                    MTXCompletionCallback callback);

}  // namespace KestrelBridge_MTX

}  // namespace Tallow
