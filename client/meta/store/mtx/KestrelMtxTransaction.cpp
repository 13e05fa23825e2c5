#include "client/meta/store/mtx/KestrelMtxTransaction.h"

#include "client/foundation/util/EnumUtil.h"
#include "client/meta/store/api/PriceText.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {

std::string IKestrelMtxTransaction::GetCurrencyCode() const {
    const KestrelDictionary info = GetAdditionalInfoDictionary();
    const auto entry = info.find("localCurrency");
    return entry != info.end() && entry->second.Text() ? *entry->second.Text() : "";
}

std::string IKestrelMtxTransaction::GetAdditionalInfoString() const {
    const KestrelDictionary info = GetAdditionalInfoDictionary();
    return info.empty() ? "" : MarshalUtility::ConvertDictionaryToJson(info).ToString();
}

std::string KestrelMtxTransactionWrapper::ToString() const {
    return "#Receipt: " + GetReceipt() + " #SKU: " + GetItemSku() +
           " #Transaction ID: " + GetTransactionId() +
           "#TransactionState: " + Larkhill::EnumUtil::ToString(GetTransactionState()) +
           " #SellID: " + GetItemSellId() + " #Price: " + PriceText(GetPriceDecimal()) +
           " #Additional Info: " + GetAdditionalInfoString();
}

}  // namespace Tallow
