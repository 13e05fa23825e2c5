/*
 * Passes purchases, catalog queries and store promotions to the SDK. The purchase steps return an
 * error handle at once and report their later outcome through callbacks, each given to the SDK as
 * a receiving function with the data from Keep. The lists are fetched from the SDK at each call
 * and not cached here. The promoted payment handler alone has a receiver of its own, because its
 * result must go back to the SDK.
 */
#include "client/sdkbridge/purchases/KestrelBridge_MTX.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_MTX {

using MarshalUtility::ConvertPtrToArray;

namespace {

// Serves every purchase step, since their callbacks share one type. The data from Keep that
// follows it in each call selects the callback.
constexpr auto& kOnTransaction = Receive<MTXTransactionCallback>;

// Asks the game's handler what to do with a promoted payment. If there is no handler, or if the handler
// throws, tells the SDK to delay the payment.
int32_t OnMTXPromotedPaymentCallback(const char* sku, void* data) {
    // The SDK calls this function and waits for its answer, so an exception is caught and logged
    // here instead of passing through the SDK. An empty handler leads to a delay too, since
    // calling an empty std::function throws. The cast below isn't checked, so the data must have
    // been kept as exactly an MTXPromotedPaymentCallback.
    try {
        if (const auto handler = std::static_pointer_cast<MTXPromotedPaymentCallback>(
                KestrelBridge_CallbackHelper::GetData(data)))
            return static_cast<int32_t>((*handler)(sku ? sku : ""));
    } catch (...) {
        TallowLog::Exception(LogCategory::Kestrel, std::current_exception());
    }
    // Reached both when there is no handler and after an exception, so the SDK gets a valid action
    // in either case.
    return static_cast<int32_t>(KestrelBridge_PromotedPaymentAction::PROMOTED_PAYMENT_DELAY);
}

}  // namespace

// The returned handle tells only whether the purchase could begin. The receipt and purchase
// callbacks have the same type, so swapping them would still compile.
KestrelErrorHandle PurchaseItem(const std::string& sku, MTXTransactionCallback receiptCallback,
                                MTXTransactionCallback purchaseCallback, const OptionalText& metadata) {
    return KestrelBridge_Error::Wrap(sdk.MTX_purchaseItem(sku.c_str(), kOnTransaction, Keep(receiptCallback),
                                                          kOnTransaction, Keep(purchaseCallback),
                                                          metadata.c_str()));
}

KestrelErrorHandle ItemGranted(const std::string& transactionId, KestrelBridge_MTXCatalogItem::Type itemType,
                               MTXTransactionCallback callback) {
    return KestrelBridge_Error::Wrap(sdk.MTX_itemGranted(
        transactionId.c_str(), static_cast<int32_t>(itemType), kOnTransaction, Keep(callback)));
}

KestrelErrorHandle FinalizeTransaction(const std::string& transactionId, MTXTransactionCallback callback) {
    return KestrelBridge_Error::Wrap(
        sdk.MTX_finalizeTransaction(transactionId.c_str(), kOnTransaction, Keep(callback)));
}

// Takes the callbacks of PurchaseItem, ItemGranted and FinalizeTransaction together, in the order
// of those steps. Here, too, only the position tells them apart.
KestrelErrorHandle ResumeTransaction(const std::string& transactionId, MTXTransactionCallback receiptCallback,
                                     MTXTransactionCallback purchaseCallback,
                                     MTXTransactionCallback itemGrantedCallback,
                                     MTXTransactionCallback finalizeCallback) {
    return KestrelBridge_Error::Wrap(sdk.MTX_resumeTransaction(
        transactionId.c_str(), kOnTransaction, Keep(receiptCallback), kOnTransaction, Keep(purchaseCallback),
        kOnTransaction, Keep(itemGrantedCallback), kOnTransaction, Keep(finalizeCallback)));
}

// Returns no result, so a caller who needs to know the end must listen for
// NOTIFICATION_RESTORE_PURCHASED_TRANSACTIONS_FINISHED.
void RestorePurchasedTransactions() { sdk.MTX_restorePurchasedTransactions(); }

std::vector<MTXTransactionHandle> GetPurchasedTransactions() {
    return ConvertPtrToArray<KestrelBridge_MTXTransaction>(sdk.MTX_getPurchasedTransactions());
}

std::vector<MTXTransactionHandle> GetPendingTransactions() {
    return ConvertPtrToArray<KestrelBridge_MTXTransaction>(sdk.MTX_getPendingTransactions());
}

std::vector<MTXTransactionHandle> GetRecoveredTransactions() {
    return ConvertPtrToArray<KestrelBridge_MTXTransaction>(sdk.MTX_getRecoveredTransactions());
}

// Until NOTIFICATION_REFRESH_CATALOG_FINISHED arrives, GetAvailableCatalogItems may still give the
// items from before the refresh.
void RefreshAvailableCatalogItems() { sdk.MTX_refreshAvailableCatalogItems(); }

std::vector<CatalogItemHandle> GetAvailableCatalogItems() {
    return ConvertPtrToArray<KestrelBridge_MTXCatalogItem>(sdk.MTX_getAvailableCatalogItems());
}

void SetPlatformParameters(const KestrelTextMap& parameters) {
    sdk.MTX_setPlatformParameters(MarshalUtility::ConvertDictionaryToMap(parameters));
}

// Unlike the purchase steps, this returns no error handle, so the callback is the only answer to
// the call.
void RefreshReceipt(MTXCompletionCallback callback) {
    sdk.MTXRefreshReceipt(Receive<MTXCompletionCallback>, Keep(callback));
}

// The parameter's type must stay the one to which OnMTXPromotedPaymentCallback casts the kept
// data.
void RegisterPromotedPaymentHandler(MTXPromotedPaymentCallback callback) {
    sdk.MTX_registerPromotedPaymentHandler(OnMTXPromotedPaymentCallback, Keep(callback));
}

void FetchStorePromotionOrder(MTXPromotedItemsCallback callback) {
    sdk.MTX_fetchStorePromotionOrder(Receive<MTXPromotedItemsCallback>, Keep(callback));
}

void UpdateStorePromotionOrder(const std::vector<std::string>& skus, MTXCompletionCallback callback) {
    sdk.MTX_updateStorePromotionOrder(MarshalUtility::ConvertArrayToPtr(skus), Receive<MTXCompletionCallback>,
                                      Keep(callback));
}

void FetchStorePromotionVisibility(const std::string& sku, MTXStorePromotionVisibilityCallback callback) {
    sdk.MTX_fetchStorePromotionVisibility(sku.c_str(), Receive<MTXStorePromotionVisibilityCallback>,
                                          Keep(callback));
}

// The visibility is passed by its number, with DEFAULT as 0, HIDE as 1 and SHOW as 2, so a new
// enumerator mustn't shift these.
void UpdateStorePromotionVisibility(const std::string& sku, KestrelBridge_StorePromotionVisibility visibility,
                                    MTXCompletionCallback callback) {
    sdk.MTX_updateStorePromotionVisibility(sku.c_str(), static_cast<int32_t>(visibility),
                                           Receive<MTXCompletionCallback>, Keep(callback));
}

}  // namespace Tallow::KestrelBridge_MTX
