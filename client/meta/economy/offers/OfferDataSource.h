#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

using OfferList = google::protobuf::RepeatedPtrField<::Offer>;

// Keeps the upgrade offers as the server reported them last. The server always sends the whole list.
class OfferDataSource final : public BaseGameDataSource<::Offer>, public IDataSource<OfferList, ::Offer> {
  public:
    const std::vector<::Offer>& Offers() const { return _offers; }

    void Override(const OfferList& offers) override;
    void Update(const OfferList& offers) override { Override(offers); }
    void ApplyDelta(const OfferList&) override;  // throws, because the server always sends the whole list
    // Removes the first offer with this alias, and announces the rest.
    void Remove(std::string_view offerAlias);

  private:
    std::vector<::Offer> _offers;
};

}  // namespace Tallow
