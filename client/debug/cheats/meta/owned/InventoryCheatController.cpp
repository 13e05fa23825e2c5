/*
 * Turns cheats on plants and currencies into requests to the inventory cheat API. Each method
 * works out the alias, attribute or amount from the plant or currency data and passes it on,
 * without changing that data itself. A status or upgrade type that can't be applied sends no
 * request.
 */
#include "client/debug/cheats/meta/owned/InventoryCheatController.h"

#include <fmt/format.h>

#include "client/debug/cheats/meta/api/CheatApis.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/items/InventoryItems.h"
#include "client/meta/economy/offers/UpgradeOffers.h"

namespace Tallow {

INJECT_FIELDS(InventoryCheatController, Larkhill::Object, _inventoryCheatApi, _currencyDataManager)

void InventoryCheatController::AddPlantSeedPacketsCheat(const PlantInfos& plantInfos, int32_t seedPackets) {
    std::vector<std::string> aliases;
    // A plant with the alias "rose" gives the item "rose_SEED".
    for (const PlantInfo* plant : plantInfos)
        aliases.push_back(plant->Alias() + SeedSuffix);
    // The two lists run in parallel. Three plants and 10 packets give three aliases and the
    // amounts 10, 10, 10. The round brackets matter: braces would make a list of two numbers.
    _inventoryCheatApi->AddMultipleItems(aliases, std::vector<int32_t>(aliases.size(), seedPackets));
}

void InventoryCheatController::ZeroCurrencies() {
    for (const CurrencyInfo& currency : _currencyDataManager->Currencies())
        _inventoryCheatApi->AddCurrency(currency.Alias, -currency.Balance);
}

void InventoryCheatController::UpdatePlantUnlockStatusCheat(const PlantInfo& plant,
                                                            UnlockStatus unlockStatus) {
    using enum UnlockStatus;
    const UnlockStatus present = plant.UnlockStatus();
    if (unlockStatus == present) return;
    if (unlockStatus == Invalid)
        return TallowLog::Error(LogCategory::Gameplay,
                                "[UpdatePlantUnlockStatusCheat] Could not set unlock status to Invalid");
    // A plant whose present status is Invalid can only be locked.
    if (present == Invalid && unlockStatus != Locked) return;

    // If the player doesn't own the plant's item, adding the item unlocks the plant. If they own it, and this
    // cheat has locked the plant, only the item's attribute "unlockStatus" can unlock it.
    if (present == Locked && plant.PlantItem().ItemCount < 1)
        return _inventoryCheatApi->AddItem(plant.Alias(), 1);
    // Invalid was rejected above, so "usable" stands for the statuses other than Locked and
    // ViewOnly.
    const char* value = unlockStatus == Locked ? "locked" : unlockStatus == ViewOnly ? "viewOnly" : "usable";
    _inventoryCheatApi->UpdateItemAttributeByAlias(plant.Alias(), "unlockStatus", value);
}

void InventoryCheatController::UpdatePlantLevelCheat(const PlantInfo& plant, int32_t level,
                                                     PlantUpgradeType levelType) {
    // The order must match the numeric values of PlantUpgradeType, which serve as the index: the
    // value 1 selects "tacoAbilityLevel".
    constexpr const char* kKeys[] = {"level", "tacoAbilityLevel", "plantFoodLevel"};
    const auto index = static_cast<size_t>(levelType);
    // The cast to an unsigned type makes a negative value very large, so this one comparison
    // rejects values at both ends.
    if (index >= std::size(kKeys))
        return TallowLog::Error(
            LogCategory::Gameplay,
            fmt::format("Failed to cheat level up plant for levelType: {}", static_cast<int32_t>(levelType)));
    _inventoryCheatApi->UpdateItemAttributeByInstanceId(plant.PlantItem().MarketplaceInstanceId, kKeys[index],
                                                        std::to_string(level));
}

}  // namespace Tallow
