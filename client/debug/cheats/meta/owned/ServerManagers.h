#pragma once

#include "client/debug/menu/DebugManager.h"

// The commands for the player's data on the server.

namespace Tallow {

class EnergyCheatApiV2;
class EnergyController;
class EnergyDataSource;
class INamedValueService;
class InventoryCheatApi;
class InventoryCheatController;
class InventoryDataSource;
class IServerClock;
class LagoonServiceController;
class PlantDataManager;
class PlayerSessionCheatApi;
class PlayerSessionDataModel;
class SeedDonationCheatApiV2;
enum class EnergyPurchaseMethod : int32_t;

// Debug commands that add to the player's balances, set them to 0, or reset the inventory.
class InventoryDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void AddAllCurrencies(int32_t increment);

    InventoryCheatApi* _inventoryCheatApi = nullptr;
    InventoryCheatController* _inventoryCheatController = nullptr;
};

// Lists the items of the player's inventory in the debug menu.
class InventoryInfoDebugMenu final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string BuildVersionInfoString() const;

    const InventoryDataSource* _inventoryDataSource = nullptr;
};

// Debug commands that give the player seeds.
class MetaPlantDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    PlantDataManager* _plantDataManager = nullptr;
    InventoryCheatController* _inventoryCheatController = nullptr;
};

// Debug commands that show, fill and drain each pool of energy, and buy energy.
class EnergyDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void RegisterPool(const std::string& energyType);
    std::string GetCurrentEnergyAmount(const std::string& energyType) const;
    std::string DynamicLabelForPurchaseEnergy(const std::string& energyType,
                                              EnergyPurchaseMethod purchaseMethod) const;
    void OnEnergyWatchAd(const std::string& energyType);

    const EnergyDataSource* _energyDataSource = nullptr;
    EnergyCheatApiV2* _energyCheatApi = nullptr;
    EnergyController* _energyController = nullptr;
    LagoonServiceController* _lagoonServiceController = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};

// A debug command that sets how long the player must wait before they may ask the club for seeds again.
class DonationsDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    SeedDonationCheatApiV2* _donationsCheatApi = nullptr;
};

// Shows the data of the player's session with the server in the debug menu.
class PlayerSessionDebugMenu final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void SetSessionExpiresIn(int32_t minutes);

    const PlayerSessionDataModel* _playerSessionDataModel = nullptr;
    PlayerSessionCheatApi* _playerSessionCheatApi = nullptr;
    const IServerClock* _serverClock = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};

}  // namespace Tallow
