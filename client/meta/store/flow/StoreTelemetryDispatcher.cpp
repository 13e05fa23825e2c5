#include "client/meta/store/flow/StoreTelemetryDispatcher.h"

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/store/api/PriceText.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/meta/store/mtx/KestrelMtxTransaction.h"
#include "client/meta/store/mtx/MtxErrorMappings.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/beacon/IKestrelTracking.h"

namespace Tallow {

using MtxErrorMappings::kConnectionFailure;

INJECT_FIELDS(StoreTelemetryDispatcher, BaseTelemetryDispatcher, _tracking)

void StoreTelemetryDispatcher::DispatchMtxError(const IKestrelMtxTransaction& transaction) {
    const KestrelErrorRef error = transaction.GetError();
    if (error->IsNull()) return Dispatch(kConnectionFailure, UnknownValue, GoodsOf(transaction));

    const MtxErrorMappings::Row row = MtxErrorMappings::RowOf(*error);
    const std::string name = Larkhill::EnumUtil::ToString(row.Code);
    const bool hasName = NamesOf(row.Code).Find(name);
    Dispatch(row.TelemetryType, hasName ? name : "", GoodsOf(transaction));
}

void StoreTelemetryDispatcher::DispatchValidationError(const IKestrelMtxTransaction& transaction,
                                                       const TallowError& error) {
    Dispatch(kConnectionFailure, TallowErrorUtility::GetErrorCodeString(error), GoodsOf(transaction));
}

void StoreTelemetryDispatcher::DispatchNonMtxErrors(const StoreOfferInfo& offerInfo,
                                                    const TallowError& error) {
    const CostInfoPtr price = offerInfo.FirstPrice();
    Dispatch(
        kConnectionFailure, TallowErrorUtility::GetErrorCodeString(error),
        {"game_currency_txn_errors", offerInfo.OfferAlias(), price ? price->CurrencyAlias() : UnknownValue,
         price ? PriceText(price->Value()) : UnknownValue});
}

StoreTelemetryDispatcher::Goods StoreTelemetryDispatcher::GoodsOf(const IKestrelMtxTransaction& transaction) {
    return {"mtx_errors", transaction.GetItemSku(), transaction.GetCurrencyCode(),
            PriceText(transaction.GetPriceDecimal())};
}

void StoreTelemetryDispatcher::Dispatch(std::string_view type, const std::string& errorId,
                                        const Goods& goods) {
    Tracking::BeaconErrorEvent event(std::string(type), _tracking->GetSessionId());
    event.setErrorId(errorId);
    event.setCategory(goods.Category);
    event.addParameterAsString("sku_id", goods.Sku);
    event.addParameterAsString("currency", goods.Currency);
    event.addParameterAsString("price", goods.Price);
    LogEvent(event);
}

}  // namespace Tallow
