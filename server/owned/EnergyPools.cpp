#include "server/owned/EnergyPools.h"

#include <algorithm>

#include "content/meta/MetaContent.h"
#include "server/owned/Owned.h"
#include "server/owned/StoredStart.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/EnergyDTO.proto.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/EnergyConfig.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace GameServer {
namespace {

constexpr int64_t kSecondsOfADay = 24 * 60 * 60;

const EnergyDefinition& PoolOf(const std::string& energyType) {
    for (const EnergyDefinition& pool : MetaContent::Get().EnergyConfig().EnergyDefinition())
        if (pool.EnergyType() == energyType) return pool;
    throw Refuse(NoSale::InvalidOffer, "There is no energy " + energyType);
}

// Adds the units that the pool has regained since LastChangedTimestamp. Time that does not make up a whole
// refill counts towards the next one, unless the pool is full.
void Refill(EnergyStatus& status, const EnergyDefinition& pool, int64_t now) {
    const int64_t since = static_cast<int64_t>(status.LastChangedTimestamp());
    if (status.CurrentUnits() < pool.SoftCap() && pool.AutoRefillDuration() > 0 &&
        pool.AutoRefillQuantity() > 0) {
        const int64_t ticks = std::max<int64_t>(0, now - since) / pool.AutoRefillDuration();
        const int64_t units =
            status.CurrentUnits() + std::min<int64_t>(ticks, pool.SoftCap()) * pool.AutoRefillQuantity();
        status.SetCurrentUnits(static_cast<int32_t>(std::min<int64_t>(units, pool.SoftCap())));
        status.SetLastChangedTimestamp(since + ticks * pool.AutoRefillDuration());
    }
    if (status.CurrentUnits() >= pool.SoftCap()) status.SetLastChangedTimestamp(now);
}

}  // namespace

EnergyPools::EnergyPools(PlayerFile& player, int64_t now) : _player(player), _now(now) {
    for (const EnergyDefinition& pool : MetaContent::Get().EnergyConfig().EnergyDefinition()) {
        // If the clock is set back, the stored day lies in the future. The purchases of that day still count
        // when the day comes. Otherwise, players could buy everything twice by setting the clock back and
        // forth.
        const int64_t today = now / kSecondsOfADay, day = StoredStart(Counter(pool, "day"), 1, today);
        Counter(pool, "day") = std::max(day, today);
        if (day < today) {
            Counter(pool, "purchases") = 0;
            Counter(pool, "ads") = 0;
        }
        EnergyStatus& status = StatusOf(pool);
        status.SetLastChangedTimestamp(
            StoredStart(status.LastChangedTimestamp(), pool.AutoRefillDuration(), now));
        UpdateOffers(pool);
    }
}

void EnergyPools::AddUnits(const std::string& energyType, int64_t change) {
    const EnergyDefinition& pool = PoolOf(energyType);
    EnergyStatus& status = StatusOf(pool);
    Refill(status, pool, _now);
    status.SetCurrentUnits(
        static_cast<int32_t>(std::clamp<int64_t>(status.CurrentUnits() + change, 0, INT32_MAX)));
}

void EnergyPools::BuyWithGems(const std::string& energyType, int32_t cost, int32_t quantity) {
    const EnergyDefinition& pool = PoolOf(energyType);
    const EnergyStatus& status = StatusOf(pool);
    // A game that was left open over midnight still sends yesterday's higher price. That is accepted, and the
    // player pays today's price.
    const bool isOfYesterday =
        Counter(pool, "purchases") == 0 && cost > status.NextPurchaseCost() &&
        std::ranges::count(pool.GemPurchase().EnergyPrice(), cost, &EnergyPrice::cost) > 0;
    if (quantity < 1 || quantity != status.NextPurchaseQuantity() ||
        (cost != status.NextPurchaseCost() && !isOfYesterday))
        throw Refuse(NoSale::InvalidOffer, "That is not the present price");
    Owned(_player).AddCurrency("Gems", -int64_t{status.NextPurchaseCost()});
    AddUnits(energyType, quantity);
    ++Counter(pool, "purchases");
    UpdateOffers(pool);
}

void EnergyPools::BuyWithAd(const std::string& energyType) {
    const EnergyDefinition& pool = PoolOf(energyType);
    if (StatusOf(pool).RemainingAdsWatchTimes() < 1) throw Refuse(NoSale::LimitReached, "No more ads today");
    AddUnits(energyType, pool.AdsWatch().UnitsGrantedPerAdsWatch());
    ++Counter(pool, "ads");
    UpdateOffers(pool);
}

EnergyStatus& EnergyPools::StatusOf(const EnergyDefinition& pool) {
    auto& statuses = *_player.MutableState()->MutableEnergyGameState()->MutableEnergyStatus();
    for (EnergyStatus& status : statuses)
        if (status.EnergyType() == pool.EnergyType()) return status;
    EnergyStatus& status = *statuses.Add();
    status.SetEnergyType(pool.EnergyType());
    status.SetCurrentUnits(pool.SoftCap());
    status.SetLastChangedTimestamp(_now);
    return status;
}

int64_t& EnergyPools::Counter(const EnergyDefinition& pool, const char* name) {
    return (*_player.MutableCounters())["energy/" + pool.EnergyType() + '/' + name];
}

void EnergyPools::UpdateOffers(const EnergyDefinition& pool) {
    EnergyPrice present;
    for (const EnergyPrice& price : pool.GemPurchase().EnergyPrice())
        if (price.PurchaseThreshold() <= Counter(pool, "purchases")) present = price;
    EnergyStatus& status = StatusOf(pool);
    status.SetNextPurchaseCost(present.Cost());
    status.SetNextPurchaseQuantity(present.EnergyQuantity());
    status.SetRemainingAdsWatchTimes(static_cast<int32_t>(
        std::max<int64_t>(0, pool.AdsWatch().AdsWatchLimitPerDay() - Counter(pool, "ads"))));
}

}  // namespace GameServer
