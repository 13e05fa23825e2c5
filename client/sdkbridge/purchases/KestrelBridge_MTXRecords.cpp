#include "client/sdkbridge/purchases/KestrelBridge_MTXRecords.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

using MarshalUtility::ReadText;

namespace {

KestrelDictionary ReadAdditionalInfo(const std::string& json) {
    const JsonNode node = JsonNode::Parse(json);
    if (node.IsNull()) return {};
    if (node.GetKind() != JsonNode::Kind::Object)
        throw std::invalid_argument("The additional info is no object: " + json);
    return MarshalUtility::ConvertJsonToDictionary(node);
}

}  // namespace

KestrelBridge_MTXTransaction::KestrelBridge_MTXTransaction(KestrelNativeTransaction* pointer)
    : NativeHandle(pointer, sdk.MTXTransaction_Dispose) {}

std::string KestrelBridge_MTXTransaction::GetTransactionId() const {
    return ReadText(sdk.MTXTransaction_getTransactionId(Hold(*this)));
}

std::string KestrelBridge_MTXTransaction::GetItemSku() const {
    return ReadText(sdk.MTXTransaction_getItemSku(Hold(*this)));
}

KestrelBridge_MTXTransaction::State KestrelBridge_MTXTransaction::GetTransactionState() const {
    return State(sdk.MTXTransaction_getState(Hold(*this)));
}

KestrelBridge_MTXTransaction::Type KestrelBridge_MTXTransaction::GetTransactionType() const {
    return Type(sdk.MTXTransaction_getType(Hold(*this)));
}

float KestrelBridge_MTXTransaction::GetPriceDecimal() const {
    return sdk.MTXTransaction_getPriceDecimal(Hold(*this));
}

std::string KestrelBridge_MTXTransaction::GetItemSellId() const {
    return ReadText(sdk.MTXTransaction_getItemSellId(Hold(*this)));
}

double KestrelBridge_MTXTransaction::GetTimestamp() const {
    return sdk.MTXTransaction_getTimestamp(Hold(*this));
}

std::string KestrelBridge_MTXTransaction::GetReceipt() const {
    return ReadText(sdk.MTXTransaction_getReceipt(Hold(*this)));
}

std::string KestrelBridge_MTXTransaction::GetAdditionalInfo() const {
    return ReadText(sdk.MTXTransaction_getAdditionalInfo(Hold(*this)));
}

KestrelDictionary KestrelBridge_MTXTransaction::GetAdditionalInfoDictionary() const {
    return ReadAdditionalInfo(GetAdditionalInfo());
}

KestrelErrorHandle KestrelBridge_MTXTransaction::GetError() const {
    return KestrelBridge_Error::Wrap(sdk.MTXTransaction_getError(Hold(*this)));
}

void KestrelBridge_MTXTransaction::ValidateReceiptLocally(MTXCompletionCallback callback) const {
    sdk.MTXTransaction_validateReceiptLocally(Hold(*this), Receive<MTXCompletionCallback>, Keep(callback));
}

KestrelBridge_MTXCatalogItem::KestrelBridge_MTXCatalogItem(KestrelNativeCatalogItem* pointer)
    : NativeHandle(pointer, sdk.MTXCatalogItem_Dispose) {}

std::string KestrelBridge_MTXCatalogItem::GetSku() const {
    return ReadText(sdk.MTXCatalogItem_getSku(Hold(*this)));
}

std::string KestrelBridge_MTXCatalogItem::GetTitle() const {
    return ReadText(sdk.MTXCatalogItem_getTitle(Hold(*this)));
}

std::string KestrelBridge_MTXCatalogItem::GetDescription() const {
    return ReadText(sdk.MTXCatalogItem_getDescription(Hold(*this)));
}

float KestrelBridge_MTXCatalogItem::GetPriceDecimal() const {
    return sdk.MTXCatalogItem_getPriceDecimal(Hold(*this));
}

std::string KestrelBridge_MTXCatalogItem::GetPriceWithCurrencyAndFormat() const {
    return ReadText(sdk.MTXCatalogItem_getPriceWithCurrencyAndFormat(Hold(*this)));
}

KestrelBridge_MTXCatalogItem::Type KestrelBridge_MTXCatalogItem::GetItemType() const {
    return Type(sdk.MTXCatalogItem_getItemType(Hold(*this)));
}

std::string KestrelBridge_MTXCatalogItem::GetMetaDataUrl() const {
    return ReadText(sdk.MTXCatalogItem_getMetaDataUrl(Hold(*this)));
}

std::string KestrelBridge_MTXCatalogItem::GetAdditionalInfo() const {
    return ReadText(sdk.MTXCatalogItem_getAdditionalInfo(Hold(*this)));
}

KestrelDictionary KestrelBridge_MTXCatalogItem::GetAdditionalInfoDictionary() const {
    return ReadAdditionalInfo(GetAdditionalInfo());
}

std::string KestrelBridge_MTXCatalogItem::ToString() const {
    return "Catalog Info :: SKU : " + GetSku() + " Title : " + GetTitle() +
           " Description : " + GetDescription() + " Price : " + GetPriceWithCurrencyAndFormat();
}

}  // namespace Tallow
