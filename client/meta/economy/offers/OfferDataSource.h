#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

using OfferList = google::protobuf::RepeatedPtrField<::Offer>;

// The upgrade offers as the server reported them last. They always come as a whole.
class OfferDataSource final : public BaseGameDataSource<::Offer>, public IDataSource<OfferList, ::Offer> {
  public:
    const std::vector<::Offer>& Offers() const { return _offers; }

    void Override(const OfferList& offers) override;
    void Update(const OfferList& offers) override { Override(offers); }
    void ApplyDelta(const OfferList&) override;  // throws
    void Remove(std::string_view offerAlias);    // the first; announces those that are left

  private:
    std::vector<::Offer> _offers;
};

}  // namespace Tallow
