#pragma once

#include "client/foundation/events/Callback.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"
#include "client/sdkbridge/core/KestrelValue.h"

struct KestrelNativeCatalogItem;
struct KestrelNativeTransaction;

// The transactions and catalog items that the functions of KestrelBridge_MTX return. Each getter asks the SDK
// for the value again.
namespace Tallow {

using MTXCompletionCallback = Larkhill::Callback<const KestrelErrorHandle&>;

// One purchase at the platform's store.
class KestrelBridge_MTXTransaction final : public NativeHandle<KestrelNativeTransaction> {
  public:
    enum class State : int32_t {
        UNDEFINED,
        USER_INITIATED,
        WAITING_FOR_PREPURCHASE_INFO,
        WAITING_FOR_PLATFORM_RESPONSE,
        WAITING_FOR_VERIFICATION,
        WAITING_FOR_GAME_TO_CONFIRM_ITEM_GRANT,
        WAITING_FOR_PLATFORM_CONSUMPTION,
        COMPLETE,
    };
    enum class Type : int32_t { PURCHASE, RESTORE };

    static constexpr const char* KESTREL_MTX_IOS6_FORMAT_RECEIPT_KEY = "iOS6Receipt";

    explicit KestrelBridge_MTXTransaction(KestrelNativeTransaction* pointer);

    std::string GetTransactionId() const;
    std::string GetItemSku() const;
    State GetTransactionState() const;
    Type GetTransactionType() const;
    float GetPriceDecimal() const;
    std::string GetItemSellId() const;
    double GetTimestamp() const;  // seconds since 1970
    std::string GetReceipt() const;
    std::string GetAdditionalInfo() const;
    KestrelDictionary GetAdditionalInfoDictionary() const;  // throws if the JSON is no object
    KestrelErrorHandle GetError() const;
    void ValidateReceiptLocally(MTXCompletionCallback callback) const;
};
ENUM_NAMES(KestrelBridge_MTXTransaction::State, UNDEFINED, USER_INITIATED, WAITING_FOR_PREPURCHASE_INFO,
           WAITING_FOR_PLATFORM_RESPONSE, WAITING_FOR_VERIFICATION, WAITING_FOR_GAME_TO_CONFIRM_ITEM_GRANT,
           WAITING_FOR_PLATFORM_CONSUMPTION, COMPLETE)

// Something that the platform's store sells, with its texts and its price.
class KestrelBridge_MTXCatalogItem final : public NativeHandle<KestrelNativeCatalogItem> {
  public:
    enum class Type : int32_t { UNKNOWN, NONCONSUMABLE, CONSUMABLE, SUBSCRIPTION };

    explicit KestrelBridge_MTXCatalogItem(KestrelNativeCatalogItem* pointer);

    std::string GetSku() const;
    std::string GetTitle() const;
    std::string GetDescription() const;
    float GetPriceDecimal() const;
    std::string GetPriceWithCurrencyAndFormat() const;
    Type GetItemType() const;
    std::string GetMetaDataUrl() const;
    std::string GetAdditionalInfo() const;
    KestrelDictionary GetAdditionalInfoDictionary() const;  // throws if the JSON is no object
    std::string ToString() const;
};

using MTXTransactionHandle = std::shared_ptr<KestrelBridge_MTXTransaction>;
using CatalogItemHandle = std::shared_ptr<KestrelBridge_MTXCatalogItem>;

}  // namespace Tallow
