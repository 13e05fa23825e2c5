#pragma once

#include "client/meta/store/boosts/OfferDatabase.h"

namespace Tallow {
class IPlayerInventoryDataManager;
}

namespace GroveNova {

// Keeps the offer that the boost popup shows, and buys it. After setting an offer, open the popup: with
// "show_boost_purchase_panel" before a battle, or with "show_ingame_purchase_dialog" in one.
class BoostPurchaseController final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool TrySetActiveOfferForBoost(int32_t boostId);
    bool TrySetActiveBoostOffer(const grovenova::Offer& offer);  // `offer` must be in the game data
    const grovenova::Offer* TryGetActiveOffer() const { return _activeOffer; }
    void PurchaseActiveBoost();

  private:
    const OfferDatabase* _offerDatabase = nullptr;
    Tallow::IPlayerInventoryDataManager* _inventory = nullptr;
    const grovenova::Offer* _activeOffer = nullptr;
};

}  // namespace GroveNova
