#pragma once

#include "server/Call.h"
#include "server/owned/ItemCatalog.h"
#include "shared/meta/InventoryResource.proto.h"

class InventoryGameState;

namespace GameServer {

// Values for Route::sections. kInventorySection adds all items and balances to the response, and
// kEnergySection adds all energy pools.
constexpr int kInventorySection = 3, kEnergySection = 8;

// Why a purchase or a gift is refused, as codes of shared/dto/ApiError.proto.
// Use it as `throw Refuse(why, detail)`.
enum class NoSale { InvalidOffer = 2, WrongPayment = 15, LimitReached = 16, Expired = 17 };
Refusal Refuse(NoSale why, const std::string& detail);

// The items and balances in a player's file. The constructor gives the player the starting items and
// balances, each only once.
//
//     Owned owned(*call.player);
//     owned.Pay(offer.Price());  // may refuse
//     owned.Grant(offer.Contents());
//     return call.AnswerWithState({});
//
// A handler works on a copy of the file, so a refusal at any point undoes all that the handler has changed.
// Otherwise all changes are saved in one write, together with the response (see Dispatch.cpp).
class Owned {
  public:
    using Resources = google::protobuf::RepeatedPtrField<InventoryResource>;

    explicit Owned(PlayerFile& player);

    const InventoryGameState& Inventory() const { return _inventory; }

    int64_t Balance(const std::string& currencyAlias) const;
    // A negative change takes from the balance. Refuses if the balance is too small, or the currency unknown.
    void AddCurrency(const std::string& currencyAlias, int64_t change);

    // Returns null if the player never had the item. An item that is used up stays in the inventory, with a
    // count of 0.
    InventoryItem* FindItem(const std::string& itemId);
    InventoryItem* FindItemByAlias(const std::string& itemAlias);
    // Refuses if the item is unknown, or if a negative change takes more than the player has.
    InventoryItem& AddItems(const std::string& itemAlias, int64_t change);
    InventoryItem& PutItem(const InventoryItem& item);  // replaces the item with the same id

    // A price names currencies by alias, and items by alias or id. Pay takes nothing for AdCost, because the
    // player pays that by watching the ad.
    void Pay(const Resources& price);
    void Grant(const Resources& contents);

    // Gives the player the items and balances of a new player. Items that a new player doesn't have stay in
    // the list, with a count of 0. The store's records do not change.
    void StartAnew();

  private:
    void GrantWhatANewPlayerHas();
    void Change(const InventoryResource& resource, int sign);

    InventoryGameState& _inventory;
};

}  // namespace GameServer
