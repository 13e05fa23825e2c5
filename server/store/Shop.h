#pragma once

#include "server/OfferFile.proto.h"
#include "server/owned/Owned.h"

class GameApiResponse;

namespace GameServer {

// The store's offers as they stand for one player. Purchases and expiry of an offer are kept in its tracked
// item, the only place where the client reads them; one without limit and lifetime has none.
class Shop {
  public:
    explicit Shop(Call& call);

    void Renew();  // begins a new day if one is due, and starts the lifetime of what the player has not had
    void Grant(const std::string& offerAlias);  // skips what is not theirs to be granted

    // These may refuse.
    void Sell(const PurchaseRequest& request, GameApiResponse& answer);
    void Deliver(const std::string& sku, const std::string& transactionId, GameApiResponse& answer);

    void ListAll(GameApiResponse& answer);

  private:
    bool IsOffered(const OfferEntry& offer);  // expired or not
    bool IsExpired(const OfferEntry& offer);
    bool IsSoldOut(const OfferEntry& offer);
    int32_t PurchasesOf(const OfferEntry& offer);
    InventoryItem* ItemOf(const OfferEntry& offer);
    void Track(const OfferEntry& offer, int32_t purchases, int64_t expiresAt);
    void NextDeals(bool isNewDay);
    // A gift that nobody has taken outlasts a video's new deals; the next one comes when it is gone.
    void Keep(const OfferEntry& gift, bool keep);
    void HandOver(const OfferEntry& offer, const Owned::Resources& paid, GameApiResponse& answer);
    void List(const std::string& type, GameApiResponse& answer);
    int64_t& Counter(const std::string& name);

    PlayerFile& _player;
    const OfferFile& _file;
    const int64_t _now;
    Owned _owned;
};

}  // namespace GameServer
