#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/network/responses/GameApiResponseParser.h"
#include "shared/dto/gamestate/store/StoreGameState.proto.h"

namespace Tallow {

// An offer as the server sent it. Its type is the name of the store section that shows it.
using StoreOffer = StoreGameState::StoreOffer;
using StoreOfferList = google::protobuf::RepeatedPtrField<StoreOffer>;

// Keeps the store's offers, in the order in which they came. Offers without an alias are left out. Announces
// the aliases of offers that were added or updated, and of offers that ReplaceSections has removed.
class StoreDataSource final : public BaseGameDataSource<std::string> {
  public:
    const std::vector<StoreOffer>& StoreOffers() const { return _offers; }
    bool DoesOfferExistOfType(const std::string& offerType) const;
    bool DoesOfferExistWithAlias(const std::string& offerAlias) const;
    std::vector<std::string> GetOfferAliasesOfType(const std::string& offerType) const;

    void Override(const StoreOfferList& offers);
    void Update(const StoreOfferList& offers);           // an offer with a known alias keeps its position
    void ReplaceSections(const StoreOfferList& offers);  // replaces all offers of the types in `offers`

  private:
    void Append(const StoreOfferList& offers);

    std::vector<StoreOffer> _offers;
};

class StoreGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    StoreDataSource* _storeDataSource = nullptr;
};

}  // namespace Tallow
