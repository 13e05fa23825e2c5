#include "server/store/Shop.h"

#include <cstdlib>

#include "content/meta/MetaContent.h"
#include "server/owned/EnergyPools.h"
#include "server/owned/StoredStart.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/StateType.proto.h"
#include "shared/dto/gamestate/store/StoreGameState.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/Rewards.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"

namespace GameServer {
namespace {

constexpr int64_t kSecondsPerHour = 3600, kSecondsPerDealDay = 24 * kSecondsPerHour;
constexpr int64_t kDealsChangeAt = 7 * kSecondsPerHour;  // the time of day in UTC

int64_t EndOfDealDay(int64_t now) {
    return (now - kDealsChangeAt) / kSecondsPerDealDay * kSecondsPerDealDay + kDealsChangeAt +
           kSecondsPerDealDay;
}

InventoryResource ResourceOf(InventoryResourceType type, const std::string& value, int64_t quantity) {
    InventoryResource resource;
    resource.SetType(type);
    resource.SetValue(value);
    resource.SetQuantity(quantity);
    return resource;
}

Owned::Resources PriceOf(const OfferEntry& offer, int purchases) {
    Owned::Resources price;
    if (offer.HasProduct()) {
        price.Add(ResourceOf(CurrencyAlias, "MTX", 1));
    } else if (!offer.Prices().empty()) {
        const OfferEntry::Price& entry = offer.Prices()[std::min(purchases, offer.Prices().size() - 1)];
        price.Add(ResourceOf(CurrencyAlias, entry.Currency(), entry.Amount()));
    }
    return price;
}

bool IsForAVideo(const OfferEntry& offer) {
    return std::ranges::count(offer.Prices(), "AdCost", &OfferEntry::Price::Currency) > 0;
}

bool IsGift(const OfferEntry& offer) { return !offer.HasProduct() && offer.Prices().empty(); }

bool IsSamePrice(const Owned::Resources& a, const Owned::Resources& b) {
    const auto valueOf = [](const InventoryResource& each) {
        return std::tuple(each.Type(), each.Value(), each.Quantity());
    };
    return std::ranges::equal(a, b, {}, valueOf, valueOf);
}

StoreGameState::StoreOffer MessageOf(const OfferEntry& offer) {
    StoreGameState::StoreOffer message;
    message.SetOfferAlias(offer.Alias());
    message.SetOfferType(offer.Type());
    *message.MutableRewardContents()->MutableRewards() = offer.Rewards();
    for (int purchases = 0; purchases < std::max(offer.Limit(), 1); ++purchases)
        *(*message.MutablePriceMap())["price" + std::to_string(purchases + 1)].MutablePrices() =
            PriceOf(offer, purchases);

    Attributes& attributes = *message.MutableAttributes();
    SetAttribute(attributes, "purchaseLimit", std::to_string(offer.Limit() > 0 ? offer.Limit() : -1));
    if (offer.HasProduct()) SetAttribute(attributes, "android_catalog_id", offer.Product().Sku());
    for (const auto& [key, value] : offer.Attributes())
        SetAttribute(attributes, key, value);
    return message;
}

const OffersGlobalConfig* RulesOfSection(const std::string& type) {
    for (const OffersGlobalConfig& rules : MetaContent::Get().StoreConfiguration().OffersGlobalConfig())
        if (rules.OfferType() == type) return &rules;
    return nullptr;
}

std::string SeedAliasOf(int32_t plantId) {
    for (const auto& [alias, item] : ItemCatalog::Shipped().newItems)
        if (item.ItemType() == "SEED" && AttributeOf(item.Static(), "id") == std::to_string(plantId))
            return alias;
    throw std::runtime_error("An offer has seeds of the unknown plant " + std::to_string(plantId));
}

PurchaseCompletedNotification& Announce(const OfferEntry& offer, GameApiResponse& answer) {
    PurchaseCompletedNotification& notice =
        *answer.MutableNotifications()->Add()->MutableInventory()->MutablePurchaseCompleted();
    notice.SetOfferAlias(offer.Alias());
    return notice;
}

// A damaged number counts up to its first wrong character. An exception would prevent the full boot.
int64_t NumberOf(const InventoryItem* item, const char* key) {
    return item ? std::strtoll(AttributeOf(item->Dynamic(), key).c_str(), nullptr, 10) : 0;
}

}  // namespace

Shop::Shop(Call& call)
    : _player(*call.player),
      _dataFolder(call.world.dataFolder),
      _file(call.world.content.storeOffers ? *call.world.content.storeOffers : OfferFile::default_instance()),
      _now(call.world.Now()),
      _owned(_player) {}

int64_t& Shop::Counter(const std::string& name) { return (*_player.MutableCounters())["store/" + name]; }

void Shop::Keep(const OfferEntry& gift, bool keep) {
    if (keep)
        Counter("kept/" + gift.Alias()) = 1;
    else
        _player.MutableCounters()->erase("store/kept/" + gift.Alias());
}

InventoryItem* Shop::ItemOf(const OfferEntry& offer) { return _owned.FindItem("tracked-" + offer.Alias()); }

int32_t Shop::PurchasesOf(const OfferEntry& offer) { return NumberOf(ItemOf(offer), "purchaseCount"); }

void Shop::Track(const OfferEntry& offer, int32_t purchases, int64_t expiresAt) {
    InventoryItem item;
    item.SetItemId("tracked-" + offer.Alias());
    item.SetItemAlias(offer.Type());
    item.SetItemType("TRACKED_INVENTORY_ITEM");
    item.SetItemCount(1);
    SetAttribute(*item.MutableDynamic(), "offerAlias", offer.Alias());
    SetAttribute(*item.MutableDynamic(), "purchaseCount", std::to_string(purchases));
    SetAttribute(*item.MutableDynamic(), "expiresAt", std::to_string(expiresAt));
    _owned.PutItem(item);
}

bool Shop::IsOffered(const OfferEntry& offer) {
    if (offer.OnlyWhenGranted() && !_player.Counters().contains("store/granted/" + offer.Alias()))
        return false;
    if (offer.Feature() &&
        !std::ranges::count(_player.State().UnlockedFeatureGameState().UnlockedFeatures(), offer.Feature()))
        return false;
    if (offer.Slot() == 0) return true;

    std::vector<const OfferEntry*> turns;
    for (const OfferEntry& other : _file.Offers()) {
        if (other.Type() != offer.Type() || other.Slot() != offer.Slot()) continue;
        if (_player.Counters().contains("store/kept/" + other.Alias())) return &other == &offer;
        turns.push_back(&other);
    }
    return turns[Counter("round") % turns.size()] == &offer;
}

bool Shop::IsExpired(const OfferEntry& offer) {
    const int64_t expiresAt = NumberOf(ItemOf(offer), "expiresAt");
    return expiresAt != 0 && expiresAt <= _now;
}

bool Shop::IsSoldOut(const OfferEntry& offer) {
    if (offer.Limit() > 0 && PurchasesOf(offer) >= offer.Limit()) return true;
    const OffersGlobalConfig* rules = RulesOfSection(offer.Type());
    if (!rules || rules->PurchaseLimit() < 0) return false;
    int32_t purchases = 0;
    for (const OfferEntry& other : _file.Offers())
        if (other.Type() == offer.Type()) purchases += PurchasesOf(other);
    return purchases >= rules->PurchaseLimit();
}

void Shop::Renew() {
    const int64_t endOfToday = EndOfDealDay(_now);
    const int64_t end = StoredStart(Counter("dayEnd"), kSecondsPerDealDay, endOfToday);
    Counter("dayEnd") = std::max(end, endOfToday);
    if (end <= _now && end != 0) NextDeals(true);

    for (const OfferEntry& offer : _file.Offers()) {
        const bool isOffered = IsOffered(offer);
        if (!isOffered && !ItemOf(offer)) continue;
        const int64_t latestEnd = _now + offer.LifetimeHours() * kSecondsPerHour;
        if (offer.Slot() > 0) {
            // Let earlier deals expire, because a client that has missed the new deals still shows them.
            Track(offer, PurchasesOf(offer), Counter("dayEnd") - (isOffered ? 0 : kSecondsPerDealDay));
        } else if (offer.LifetimeHours() > 0 &&
                   (!ItemOf(offer) || NumberOf(ItemOf(offer), "expiresAt") > latestEnd)) {
            // Starts the lifetime of an offer that is new to the player. Also shortens a lifetime that was
            // started while the clock was ahead.
            Track(offer, PurchasesOf(offer), latestEnd);
        }
    }
}

// Gives the player new deals, and counts their purchases from 0 again. Offers that are paid by watching an ad
// are limited per day, so only a new day resets them.
void Shop::NextDeals(bool isNewDay) {
    std::vector<const OfferEntry*> untaken;
    for (const OfferEntry& offer : _file.Offers())
        if (!isNewDay && offer.Slot() > 0 && IsGift(offer) && IsOffered(offer) && !IsSoldOut(offer))
            untaken.push_back(&offer);
    for (const OfferEntry& offer : _file.Offers())
        Keep(offer, false);

    ++Counter("round");
    // Set the counts to 0. Don't remove the items that store them, or else the client would keep its copies.
    for (const OfferEntry& offer : _file.Offers())
        if (offer.Slot() > 0 && (isNewDay || !IsForAVideo(offer)) && ItemOf(offer))
            Track(offer, 0, Counter("dayEnd"));
    for (const OfferEntry* gift : untaken)
        Keep(*gift, true);
}

void Shop::Grant(const std::string& offerAlias) {
    const auto offer = std::ranges::find(_file.Offers(), offerAlias, &OfferEntry::Alias);
    if (offer != _file.Offers().end() && offer->OnlyWhenGranted()) Counter("granted/" + offerAlias) = 1;
}

void Shop::Sell(const PurchaseRequest& request, GameApiResponse& answer) {
    const std::string& alias = request.OfferAlias();
    const auto offer = std::ranges::find(_file.Offers(), alias, &OfferEntry::Alias);
    if (offer == _file.Offers().end() || !IsOffered(*offer))
        throw Refuse(NoSale::InvalidOffer, "There is no offer " + alias);
    if (const auto* rules = RulesOfSection(offer->Type());
        rules && std::ranges::count(rules->InactiveOfferAliases(), alias))
        throw Refuse(NoSale::InvalidOffer, alias + " is switched off");
    if (IsForAVideo(*offer)) Renew();  // a new day may have begun during the video

    const Owned::Resources price = PriceOf(*offer, PurchasesOf(*offer));
    if (std::ranges::count(price, "MTX", &InventoryResource::Value))
        throw Refuse(NoSale::InvalidOffer, alias + " needs a receipt");
    if (IsSoldOut(*offer)) throw Refuse(NoSale::LimitReached, alias + " is sold out");
    if (IsExpired(*offer)) throw Refuse(NoSale::Expired, alias + " has expired");
    if (!IsSamePrice(request.Payment(), price))
        throw Refuse(NoSale::WrongPayment, alias + " has another price");
    _owned.Pay(price);
    HandOver(*offer, price, answer);
}

// Delivers an offer that the player has paid for, even if the offer has expired or is sold out by now. Each
// transaction is delivered only once, to one account. If that account sends the transaction again, the answer
// announces the offer again, because the first answer may have been lost.
void Shop::Deliver(const std::string& sku, const std::string& transactionId, GameApiResponse& answer) {
    const auto offer = std::ranges::find_if(_file.Offers(), [&](const OfferEntry& each) {
        return each.HasProduct() && each.Product().Sku() == sku;
    });
    if (offer == _file.Offers().end()) throw Refuse(NoSale::InvalidOffer, "Nothing is sold as " + sku);
    const std::string mark = "transaction/" + transactionId;
    if (_player.Counters().contains("store/" + mark)) {
        Announce(*offer, answer);
    } else if (!PlayerStore::AnyPlayerHas(_dataFolder, "store/" + mark)) {
        Counter(mark) = 1;
        HandOver(*offer, PriceOf(*offer, 0), answer);
    }
}

void Shop::HandOver(const OfferEntry& offer, const Owned::Resources& paid, GameApiResponse& answer) {
    const int32_t purchases = PurchasesOf(offer);
    if (offer.Limit() > 0) Track(offer, purchases + 1, NumberOf(ItemOf(offer), "expiresAt"));
    if (IsSoldOut(offer)) Keep(offer, false);

    PurchaseCompletedNotification& notice = Announce(offer, answer);
    notice.SetPriceName("price" + std::to_string(purchases + 1));
    *notice.MutableResourcesSpent() = paid;

    Owned::Resources& gained = *notice.MutableResourcesGained();
    for (const RewardDefinition& reward : offer.Rewards()) {
        if (reward.HasCurrency())
            gained.Add(ResourceOf(CurrencyAlias, reward.Currency().Alias(), reward.Currency().Count()));
        else if (reward.HasSeed())
            gained.Add(ResourceOf(ItemAlias, SeedAliasOf(reward.Seed().PlantId()), reward.Seed().Count()));
        else if (reward.HasEnergy())
            EnergyPools(_player, _now).AddUnits(reward.Energy().EnergyType(), reward.Energy().Units());
        else if (reward.HasDailyDealRefresh())
            NextDeals(false);
        else
            throw std::runtime_error(offer.Alias() + " has a reward that this server can't give");
    }
    _owned.Grant(gained);

    // Send all offers, because a new day may have begun, or the client may have missed an earlier answer.
    Renew();
    ListAll(answer);
}

void Shop::ListAll(GameApiResponse& answer) {
    StoreGameState& store = *answer.MutableGameState()->MutableStoreGameState();
    store.SetType(RESET);
    for (const OfferEntry& offer : _file.Offers())
        if (IsOffered(offer) && !IsExpired(offer)) store.MutableStoreOffers()->Add(MessageOf(offer));
}

}  // namespace GameServer
