#pragma once

#include "server/Call.h"
#include "server/owned/ItemCatalog.h"
#include "shared/meta/InventoryResource.proto.h"

class InventoryGameState;

namespace GameServer {

// For a row's `sections`: its answers then carry all items and balances, as totals; and all energy pools.
constexpr int kInventorySection = 3, kEnergySection = 8;

// Why something is not sold: numbers of the older list of errors. To be thrown.
enum class NoSale { InvalidOffer = 2, TooLittle = 15, LimitReached = 16, Expired = 17 };
Refusal Refuse(NoSale why, const std::string& detail);

// The items and balances in a player's file. Whoever makes one gives the player what a new one has, each thing once.
//
//     Owned owned(*call.player);
//     owned.Pay(offer.Price());  // may refuse
//     owned.Grant(offer.Contents());
//     return call.AnswerWithState({});
//
// A handler works on a copy of the file, so a refusal at any point has changed nothing, and all that it
// changes goes to the disk in the one write that also keeps the answer (Dispatch.cpp).
class Owned {
  public:
    using Resources = google::protobuf::RepeatedPtrField<InventoryResource>;

    explicit Owned(PlayerFile& player);

    const InventoryGameState& Inventory() const { return _inventory; }

    int64_t Balance(const std::string& currencyAlias) const;
    // Below 0 it takes, and refuses if there is too little. Refuses what is no currency of the game.
    void AddCurrency(const std::string& currencyAlias, int64_t change);

    // None if the player never had it: one that is used up stays, with a count of 0.
    InventoryItem* FindItem(const std::string& itemId);
    InventoryItem* FindItemByAlias(const std::string& itemAlias);
    InventoryItem& AddItems(const std::string& itemAlias, int64_t change);  // like AddCurrency
    InventoryItem& PutItem(const InventoryItem& item);                      // in place of the one with its id

    // Currencies by alias, items by alias or id. An ad is paid by having watched it.
    void Pay(const Resources& price);
    void Grant(const Resources& contents);

    // As for a new player. What else there was stays with a count of 0; the store's records stay as they are.
    void StartAnew();

  private:
    void GrantWhatANewPlayerHas();
    void Change(const InventoryResource& resource, int sign);

    InventoryGameState& _inventory;
};

}  // namespace GameServer
