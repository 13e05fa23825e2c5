/*
 * Registers debug commands that show and change the player's coins, boosts and lives through their
 * data managers. Inventory setup first scans the unit definitions and stores the id and alias of
 * each boost. The add commands and the report both loop over that list, so they cover the same
 * boosts. The lives commands act on their manager directly, and their report sets the next restore
 * time beside the current time.
 */
#include "client/debug/cheats/meta/owned/DeviceManagers.h"

#include <fmt/format.h>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/debug/cheats/meta/owned/TimeCheat.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

namespace {

// True if the unit has a boost tag, or if battles offer it as a boost.
bool IsKeptAsBoost(const UnitDefinition& unit, const GlobalCombatParametersDefinition& parameters) {
    constexpr int32_t BoostCombatTagId = 192958736, BoostPreBattleTagId = 1616053598;
    // One match is enough. The pre-battle boosts need a predicate because they are entries that
    // contain a unit id, while the other three lists hold plain ids.
    return std::ranges::count(unit.Tags(), BoostCombatTagId) ||
           std::ranges::count(unit.Tags(), BoostPreBattleTagId) ||
           std::ranges::count(parameters.DefaultInCombatBoosts(), unit.Id()) ||
           std::ranges::any_of(parameters.PreBattleBoosts(),
                               [&](const auto& boost) { return boost.UnitId() == unit.Id(); });
}

}  // namespace

INJECT_FIELDS(PlayerInventoryDebugManager, Larkhill::Object, _playerInventoryDataManager, _gameData)

void PlayerInventoryDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PlayerInventory;
    const CompositeGameplayDatabase& database = _gameData->GameplayDatabase();
    // Must run before the add commands are registered below, because they are made from this list.
    // Each unit is visited once, so a unit that meets several of the conditions is still stored
    // once.
    for (const UnitDefinition& unit : database.UnitDefinitions().Units())
        if (IsKeptAsBoost(unit, database.GlobalParameters()))
            _boostIdsToAliases.emplace_back(unit.Id(), unit.Alias());

    // Marks both coin changes as cheats. The commands copy it, because this local is gone when
    // they run.
    const ResourceChangeContext cheat{BackendResourceChangeType::Cheat, BackendResourceChangeSource::Cheat};
    Register(this, Paths::Info, &PlayerInventoryDebugManager::Info);
    Register(this, Paths::AddCoins,
             [this, cheat](int32_t coins) { _playerInventoryDataManager->AddCoins(coins, cheat); },
             {.Min = 0, .DefaultValue = 1000});
    // The amount is entered as a positive number here too: 100 means 100 coins fewer.
    Register(this, Paths::DeductCoins,
             [this, cheat](int32_t coins) { _playerInventoryDataManager->DeductCoins(coins, cheat); },
             {.Min = 0, .DefaultValue = 100});
    // The id is copied into each command, so later runs don't read the list. Unlike the coin
    // commands, these set no minimum.
    for (const auto& [boostId, alias] : _boostIdsToAliases)
        Register(this, Paths::AddAmountPrefix + alias,
                 [this, id = boostId](int32_t amount) { _playerInventoryDataManager->AddBoost(id, amount); },
                 {.DefaultValue = 1});
}

// Boosts are listed in the order of the unit definitions, including those of which the player has
// none.
std::string PlayerInventoryDebugManager::Info() const {
    std::string text = fmt::format("Coins: {}\n", _playerInventoryDataManager->Coins());
    for (const auto& [boostId, alias] : _boostIdsToAliases)
        text += fmt::format("{}: {}\n", alias, _playerInventoryDataManager->BoostsOnHand(boostId));
    return text;
}

INJECT_FIELDS(PlayerLivesDebugManager, Larkhill::Object, _playerLivesDataManager, _cheatableTimeProvider)

void PlayerLivesDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PlayerLives;
    Register(this, Paths::Info, &PlayerLivesDebugManager::Info);
    Register(this, Paths::Lose, [this] { _playerLivesDataManager->ConsumeOneLife(); });
    Register(this, Paths::Refill, [this] { _playerLivesDataManager->RefillLives(); });
}

std::string PlayerLivesDebugManager::Info() const {
    // A 12-hour clock with a day-period marker: 14:07:09 appears as 2:07:09 PM. Both times use the
    // same pattern so that they can be compared by eye.
    constexpr char kPattern[] = "M/d/yyyy h:mm:ss a";
    return fmt::format("Available: {}\nStatus: {}\nNext Restore Time: {}\nCurrent Time: {}\n",
                       _playerLivesDataManager->AvailableLives(),
                       Larkhill::EnumUtil::ToString(_playerLivesDataManager->Status()),
                       FormatInZone(_playerLivesDataManager->NextRestore(), kPattern),
                       FormatInZone(_cheatableTimeProvider->Now(), kPattern));
}

}  // namespace Tallow
