#include "client/meta/store/boosts/BoostPurchaseController.h"

#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace GroveNova {

INJECT_FIELDS(BoostPurchaseController, Larkhill::Object, _offerDatabase, _inventory)

bool BoostPurchaseController::TrySetActiveOfferForBoost(int32_t boostId) {
    const grovenova::Offer* offer = _offerDatabase->TryGetOfferForBoost(boostId);
    return offer && TrySetActiveBoostOffer(*offer);
}

bool BoostPurchaseController::TrySetActiveBoostOffer(const grovenova::Offer& offer) {
    _activeOffer = offer.Reward().HasBoost() ? &offer : nullptr;
    return _activeOffer != nullptr;
}

void BoostPurchaseController::PurchaseActiveBoost() {
    const grovenova::Offer* offer = std::exchange(_activeOffer, nullptr);
    if (!offer) return;
    const grovenova::BoostReward& boost = offer->Reward().Boost();
    _inventory->PurchaseBoost(boost.BoostId(), boost.Quantity(), offer->Cost().Coins().Quantity());
}

}  // namespace GroveNova
