#include "server/owned/Owned.h"

#include "content/meta/MetaContent.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/CurrencyDefinition.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/StartingInventoryConfig.proto.h"

namespace GameServer {
namespace {

template <class Number>
Number ChangedAmount(Number amount, int64_t change, const std::string& alias) {
    const __int128_t sum = __int128_t{amount} + change;
    if (sum < 0) throw Refuse(NoSale::WrongPayment, "Too few " + alias);
    if (sum > std::numeric_limits<Number>::max()) throw Refuse(NoSale::LimitReached, "Too many " + alias);
    return static_cast<Number>(sum);
}

auto* FindIn(auto& list, const std::string& key, auto keyOf) {
    const auto found = std::ranges::find(list, key, keyOf);
    return found == list.end() ? nullptr : &*found;
}

}  // namespace

Refusal Refuse(NoSale why, const std::string& detail) {
    return {Response::Error(400, static_cast<int>(why), detail)};
}

Owned::Owned(PlayerFile& player) : _inventory(*player.MutableState()->MutableInventoryGameState()) {
    // Currencies without a cap, such as AdCost, occur only in prices: players have no balance of them.
    for (const CurrencyDefinition& currency : MetaContent::Get().CurrencyDatabase().Currencies())
        if (currency.Cap() > 0 &&
            !FindIn(_inventory.Currencies(), currency.Alias(), &CurrencyBalance::CurrencyAlias))
            _inventory.MutableCurrencies()->Add()->SetCurrencyAlias(currency.Alias());

    if (!std::exchange((*player.MutableCounters())["owned/started"], 1)) GrantWhatANewPlayerHas();
    // Adds the starting items that came into the game after the player had begun.
    for (const StartingInventoryItem& item : ItemCatalog::Shipped().content.StartingItems())
        if (!FindItemByAlias(item.ItemAlias())) AddItems(item.ItemAlias(), item.Quantity());
}

void Owned::StartAnew() {
    for (CurrencyBalance& currency : *_inventory.MutableCurrencies())
        currency.SetBalance(0);
    const auto& newItems = ItemCatalog::Shipped().newItems;
    for (InventoryItem& item : *_inventory.MutableItems()) {
        if (newItems.contains(item.ItemAlias()))
            item = newItems.at(item.ItemAlias());
        else if (item.ItemType() != "TRACKED_INVENTORY_ITEM")
            item.SetItemCount(0);
    }
    GrantWhatANewPlayerHas();
}

void Owned::GrantWhatANewPlayerHas() {
    const OwnedContent& content = ItemCatalog::Shipped().content;
    for (const CurrencyBalance& currency : content.StartingCurrencies())
        AddCurrency(currency.CurrencyAlias(), currency.Balance());
    for (const StartingInventoryItem& item : content.StartingItems())
        AddItems(item.ItemAlias(), item.Quantity());
}

int64_t Owned::Balance(const std::string& currencyAlias) const {
    const CurrencyBalance* currency =
        FindIn(_inventory.Currencies(), currencyAlias, &CurrencyBalance::CurrencyAlias);
    return currency ? currency->Balance() : 0;
}

void Owned::AddCurrency(const std::string& currencyAlias, int64_t change) {
    CurrencyBalance* currency =
        FindIn(*_inventory.MutableCurrencies(), currencyAlias, &CurrencyBalance::CurrencyAlias);
    if (!currency) throw Refuse(NoSale::InvalidOffer, "There is no currency " + currencyAlias);
    currency->SetBalance(ChangedAmount(currency->Balance(), change, currencyAlias));
}

InventoryItem* Owned::FindItem(const std::string& itemId) {
    return FindIn(*_inventory.MutableItems(), itemId, &InventoryItem::ItemId);
}

InventoryItem* Owned::FindItemByAlias(const std::string& itemAlias) {
    return FindIn(*_inventory.MutableItems(), itemAlias, &InventoryItem::ItemAlias);
}

InventoryItem& Owned::AddItems(const std::string& itemAlias, int64_t change) {
    InventoryItem* item = FindItemByAlias(itemAlias);
    if (!item) {
        const auto& newItems = ItemCatalog::Shipped().newItems;
        if (!newItems.contains(itemAlias))
            throw Refuse(NoSale::InvalidOffer, "There is no item " + itemAlias);
        item = &PutItem(newItems.at(itemAlias));
    }
    item->SetItemCount(ChangedAmount(item->ItemCount(), change, itemAlias));
    return *item;
}

InventoryItem& Owned::PutItem(const InventoryItem& item) {
    InventoryItem* stored = FindItem(item.ItemId());
    return (stored ? *stored : *_inventory.MutableItems()->Add()) = item;
}

void Owned::Pay(const Resources& price) {
    for (const InventoryResource& entry : price)
        if (entry.Type() != CurrencyAlias || entry.Value() != "AdCost") Change(entry, -1);
}

void Owned::Grant(const Resources& contents) {
    for (const InventoryResource& entry : contents)
        Change(entry, 1);
}

void Owned::Change(const InventoryResource& resource, int sign) {
    if (resource.Quantity() < 0) throw Refuse(NoSale::InvalidOffer, "Less than no " + resource.Value());
    const int64_t change = sign * resource.Quantity();
    if (resource.Type() == CurrencyAlias)
        AddCurrency(resource.Value(), change);
    else if (resource.Type() == ItemAlias)
        AddItems(resource.Value(), change);
    else if (InventoryItem* item = resource.Type() == ItemId ? FindItem(resource.Value()) : nullptr)
        item->SetItemCount(ChangedAmount(item->ItemCount(), change, item->ItemAlias()));
    else
        throw Refuse(NoSale::InvalidOffer, "There is no resource " + resource.Value());
}

}  // namespace GameServer
