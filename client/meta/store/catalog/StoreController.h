#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/store/api/StoreApi.h"

namespace Tallow {

class INamedValueService;
class KestrelCatalogService;

// Fetches offers and their prices. While the switch "StoreEnabled" is off, it sends the server no requests,
// and reports StoreNotAvailable.
class StoreController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    void FetchStoreOffers(StoreApi::OnComplete onComplete);
    void GrantLagoonStoreOffers(const OfferTrackingRequest& offerTrackingRequest,
                                StoreApi::OnComplete onComplete);

  private:
    void OnInitialize() override;

    StoreApi* _storeApi = nullptr;
    KestrelCatalogService* _kestrelCatalogService = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};

}  // namespace Tallow
