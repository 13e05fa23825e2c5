#include "client/meta/economy/PlayerInventoryDataManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Injector.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/persistence/files/Persister.h"
#include "client/PlayerInventory.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

namespace {

int64_t SaturatedSum(int64_t owned, int64_t change) { return owned + std::min(change, INT64_MAX - owned); }

void Write(int64_t coins, const std::vector<BoostOnHand>& boosts, PlayerInventory& record) {
    record.SetCoins(coins);
    for (const auto& [id, quantity] : boosts) {
        if (quantity == 0) continue;
        IntIdItemCount& boost = *record.MutableBoosts()->Add();
        boost.SetId(id);
        boost.SetQuantity(quantity);
    }
}

}  // namespace

INJECT_FIELDS(PlayerInventoryDataManager, Larkhill::Object, _persister, _gameData, _combatPresence, _frames)

void PlayerInventoryDataManager::Initialize(Larkhill::Callback<> onInitialized) {
    const PlayerInventory record = _persister->LoadOrCreate();
    _coins = std::max<int64_t>(0, record.Coins());
    for (const IntIdItemCount& boost : record.Boosts())
        _boosts[boost.Id()] = std::max<int64_t>(0, boost.Quantity());

    const PlayerInventory& taken = record.TakenByBattle();
    for (const IntIdItemCount& boost : taken.Boosts())
        ChangeBoost(boost.Id(), std::max<int64_t>(0, boost.Quantity()));
    _coinsTakenByBattle = std::max<int64_t>(0, taken.Coins());
    if (_coinsTakenByBattle > 0)
        ChangeCoins(_coinsTakenByBattle,
                    {BackendResourceChangeType::Spend, BackendResourceChangeSource::LossAversion,
                     "returned after a crash"});
    Larkhill::Subscribe<&PlayerInventoryDataManager::EndBattle>(_frames->OnApplicationExit, this);
    onInitialized();
}

void PlayerInventoryDataManager::AddCoins(int32_t amount, const ResourceChangeContext& context) {
    ChangeCoins(amount, context);
}

void PlayerInventoryDataManager::DeductCoins(int32_t amount, const ResourceChangeContext& context) {
    ChangeCoins(-int64_t{amount}, context);
}

void PlayerInventoryDataManager::AddBoost(int32_t boostId, int32_t quantity) {
    ChangeBoost(boostId, quantity);
    Save();
}

bool PlayerInventoryDataManager::TryConsumeBoost(int32_t boostId, int32_t amount) {
    if (BoostsOnHand(boostId) < amount) return false;
    ChangeBoost(boostId, -int64_t{amount});
    _boostsTakenByBattle.push_back({boostId, amount});
    Save();
    return true;
}

void PlayerInventoryDataManager::EndBattle() {
    _boostsTakenByBattle.clear();
    _coinsTakenByBattle = 0;
    Save();
}

void PlayerInventoryDataManager::PurchaseBoost(int32_t boostId, int32_t quantity, int32_t totalCoinCost) {
    if (_coins < totalCoinCost) return;

    const auto source = _combatPresence->IsInAnyCombat()
                            ? BackendResourceChangeSource::InCombatBoostPurchase
                            : BackendResourceChangeSource::PreBattleBoostPurchase;
    const UnitDefinition* unit = _gameData->FindUnit(boostId);
    const std::string bought = unit ? fmt::format("{0} {1}", quantity, unit->Alias())
                                    : fmt::format("{0} BoostWithId:{1}", quantity, boostId);

    // DeductCoins saves both changes.
    ChangeBoost(boostId, quantity);
    DeductCoins(totalCoinCost, {BackendResourceChangeType::Spend, source, bought});
    BoostPurchased({boostId, quantity, totalCoinCost});
}

int64_t PlayerInventoryDataManager::BoostsOnHand(int32_t boostId) const {
    const auto boost = _boosts.find(boostId);
    return boost == _boosts.end() ? 0 : boost->second;
}

std::vector<BoostOnHand> PlayerInventoryDataManager::BoostsOnHand() const {
    std::vector<BoostOnHand> boosts;
    for (const auto& [id, quantity] : _boosts)
        boosts.push_back({id, quantity});
    return boosts;
}

void PlayerInventoryDataManager::ChangeCoins(int64_t change, const ResourceChangeContext& context) {
    const int64_t before = _coins;
    const int64_t after = SaturatedSum(before, change);
    if (after < 0) return;
    _coins = after;
    if (context.ChangeSource == BackendResourceChangeSource::LossAversion) _coinsTakenByBattle -= change;
    Save();
    if (ICoinChangeObserver* observer = Larkhill::FindService<ICoinChangeObserver>())
        observer->OnCoinsChanged(before, after, context);
}

void PlayerInventoryDataManager::ChangeBoost(int32_t boostId, int64_t change) {
    int64_t& quantity = _boosts[boostId];
    quantity = std::max<int64_t>(0, SaturatedSum(quantity, change));
}

void PlayerInventoryDataManager::Save() {
    PlayerInventory record;
    Write(_coins, BoostsOnHand(), record);
    if (_coinsTakenByBattle != 0 || !_boostsTakenByBattle.empty())
        Write(_coinsTakenByBattle, _boostsTakenByBattle, *record.MutableTakenByBattle());
    _persister->Write(record);
    InventoryUpdated();
}

}  // namespace Tallow
