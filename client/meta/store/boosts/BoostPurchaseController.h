#pragma once

#include "client/meta/store/boosts/OfferDatabase.h"

namespace Tallow {
class IPlayerInventoryDataManager;
}

namespace GroveNova {

// Holds the offer that the boost popup is about, and buys it. Whoever has set one opens the popup:
// "show_boost_purchase_panel" before a battle, "show_ingame_purchase_dialog" in one.
class BoostPurchaseController final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool TrySetActiveOfferForBoost(int32_t boostId);
    bool TrySetActiveBoostOffer(const grovenova::Offer& offer);  // one of the game data
    const grovenova::Offer* TryGetActiveOffer() const { return _activeOffer; }
    void PurchaseActiveBoost();

  private:
    const OfferDatabase* _offerDatabase = nullptr;
    Tallow::IPlayerInventoryDataManager* _inventory = nullptr;
    const grovenova::Offer* _activeOffer = nullptr;
};

}  // namespace GroveNova
