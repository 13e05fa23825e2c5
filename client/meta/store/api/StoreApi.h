#pragma once

#include "client/meta/store/api/TransactionSource.h"
#include "client/network/calls/BaseServerApi.h"

class GameApiResponse;
class InventoryResource;
class OfferTrackingRequest;
class PurchaseRequest;

namespace Tallow {

class GameApiResponseParser;
class GameEventManager;

struct PurchaseOptionalParams {
    std::string UpgradeItemId = {};  // the item that the purchase raises by a level
    std::string TelemetryMsgId = {};
    TransactionSource Source = TransactionSource::Unknown;
};

// The store's calls to the game server. Each function calls back with Ok when the client's data contains the
// response, or with an error that the error router has already received. After a retryable error it may call
// back again.
class StoreApi final : public BaseServerApi {
    INJECTABLE();

  public:
    using OnComplete = Larkhill::Action<const TallowError&>;
    using OnPurchaseComplete = Larkhill::Action<const ::PurchaseRequest&, const TallowError&>;

    void GetStoreOffers(OnComplete onComplete);
    void GrantOffers(const OfferTrackingRequest& offerTrackingRequest, OnComplete onComplete);
    // The request is not stored, so it is never sent again after a restart.
    void PurchaseOffer(const std::string& offerAlias, const std::vector<InventoryResource>& payment,
                       const PurchaseOptionalParams& optionalParams, OnPurchaseComplete onComplete);

  private:
    void OnFail(const TallowError& error) override;
    Larkhill::Action<const std::shared_ptr<const ::GameApiResponse>&> ApplyAndReport(OnComplete onComplete);
    OnComplete RouteAndReport(OnComplete onComplete);
    OnComplete RouteAsIgnorable(OnComplete onComplete);

    GameEventManager* _gameEventManager = nullptr;
    GameApiResponseParser* _gameApiResponseParser = nullptr;
};

}  // namespace Tallow
