#pragma once

#include "server/OfferFile.proto.h"
#include "server/owned/Owned.h"

class GameApiResponse;

namespace GameServer {

// The store's offers for one player. The number of purchases of an offer with a limit, and the expiry of an
// offer with a lifetime, are kept in a tracked item in the player's inventory, because the client reads them
// only there.
class Shop {
  public:
    explicit Shop(Call& call);

    // Begins a new day if one is due, and starts the lifetime of each offer that is new to the player.
    void Renew();
    // Makes an offer that is OnlyWhenGranted available to the player. Ignores all other offers.
    void Grant(const std::string& offerAlias);

    // Sell is for offers that cost a currency, a video or nothing, Deliver for offers that were paid with
    // money. Both may throw a Refusal.
    void Sell(const PurchaseRequest& request, GameApiResponse& answer);
    void Deliver(const std::string& sku, const std::string& transactionId, GameApiResponse& answer);

    void ListAll(GameApiResponse& answer);

  private:
    bool IsOffered(const OfferEntry& offer);  // true even if the offer has expired
    bool IsExpired(const OfferEntry& offer);
    bool IsSoldOut(const OfferEntry& offer);
    int32_t PurchasesOf(const OfferEntry& offer);
    InventoryItem* ItemOf(const OfferEntry& offer);
    void Track(const OfferEntry& offer, int32_t purchases, int64_t expiresAt);
    void NextDeals(bool isNewDay);
    // While a gift is kept, it stays in its slot, even if it is another offer's turn.
    void Keep(const OfferEntry& gift, bool keep);
    void HandOver(const OfferEntry& offer, const Owned::Resources& paid, GameApiResponse& answer);
    int64_t& Counter(const std::string& name);

    PlayerFile& _player;
    const std::string& _dataFolder;
    const OfferFile& _file;
    const int64_t _now;
    Owned _owned;
};

}  // namespace GameServer
