/*
 * Callers pass the plants and the values they want, and the controller turns these into item,
 * currency or attribute requests, returning no result.
 */
#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/units/plants/PlantInfo.h"

namespace Tallow {

class CurrencyDataManager;
class InventoryCheatApi;

// Changes plants and balances through the server's cheat endpoints.
class InventoryCheatController final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Appended to a plant's alias to form the alias of its seed packets.
    static constexpr char SeedSuffix[] = "_SEED";

    void AddPlantSeedPacketsCheat(const PlantInfos& plantInfos, int32_t seedPackets);
    void ZeroCurrencies();
    void UpdatePlantUnlockStatusCheat(const PlantInfo& plant, UnlockStatus unlockStatus);
    // The type selects which of the plant's levels is set.
    void UpdatePlantLevelCheat(const PlantInfo& plant, int32_t level, PlantUpgradeType levelType);

  private:
    InventoryCheatApi* _inventoryCheatApi = nullptr;
    const CurrencyDataManager* _currencyDataManager = nullptr;
};

}  // namespace Tallow
