#pragma once

#include "client/foundation/events/Event.h"
#include "client/network/calls/BaseServerApi.h"

class InventoryResponse;
class OffersResponse;

namespace Tallow {

class InventoryResponseParser;
class OfferDataSource;

// Fetches the whole inventory, and the upgrade offers. Its events are raised after the response has updated
// the client's data.
class InventoryApi final : public BaseServerApi {
    INJECTABLE();

  public:
    Larkhill::Event<const InventoryResponse&> OnGetInventory;
    Larkhill::Event<const OffersResponse&> OnGetOffers;

    void FetchInventory();
    void FetchOffers();

  private:
    void OnFail(const TallowError& error) override;

    InventoryResponseParser* _inventoryResponseParser = nullptr;
    OfferDataSource* _offerDataSource = nullptr;
};

}  // namespace Tallow
