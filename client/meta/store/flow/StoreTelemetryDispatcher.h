#pragma once

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class IKestrelMtxTransaction;
class StoreOfferInfo;
class TallowError;

// Reports purchases that have failed.
class StoreTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void DispatchMtxError(const IKestrelMtxTransaction& transaction);  // for a failure in the SDK
    void DispatchValidationError(const IKestrelMtxTransaction& transaction,
                                 const TallowError& error);  // for a failure of the receipt check
    void DispatchNonMtxErrors(const StoreOfferInfo& offerInfo, const TallowError& error);

  private:
    struct Goods {
        std::string Category, Sku, Currency, Price;
    };

    static Goods GoodsOf(const IKestrelMtxTransaction& transaction);
    void Dispatch(std::string_view type, const std::string& errorId, const Goods& goods);

    const IKestrelTracking* _tracking = nullptr;
};

}  // namespace Tallow
