#include "client/debug/cheats/meta/owned/ServerManagers.h"

#include <fmt/format.h>

#include "client/debug/cheats/meta/api/CheatApis.h"
#include "client/debug/cheats/meta/owned/InventoryCheatController.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/economy/energy/EnergyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/session/PlayerSessionDataModel.h"

namespace Tallow {

namespace {

constexpr int32_t HighAddCurrencyValue = 1'000'000'000, DefaultAddCurrencyValue = 1000;
constexpr const char* LogiclessCurrencyAliases[] = {"Gems", "Coins", "Beakers",  "HotSauce", "HardHats",
                                                    "Clue", "Spin",  "Brindles", "AdEarned", "Laurels"};

}  // namespace

INJECT_FIELDS(InventoryDebugManager, Larkhill::Object, _inventoryCheatApi, _inventoryCheatController)

void InventoryDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Inventory;
    const Brindle::DebugMenu::DebugMenuCommandOptions amount{.Max = HighAddCurrencyValue,
                                                             .DefaultValue = DefaultAddCurrencyValue};
    for (const char* alias : LogiclessCurrencyAliases)
        Register(
            this, Paths::AddCurrencyFormat.Format(alias),
            [this, alias](int32_t increment) { _inventoryCheatApi->AddCurrency(alias, increment); }, amount);
    Register(this, Paths::AddAllCurrencies, &InventoryDebugManager::AddAllCurrencies, amount);
    Register(this, Paths::ResetCurrencies, [this] { _inventoryCheatApi->ResetPlayerInventory(); });
    Register(this, Paths::ZeroCurrencies, [this] { _inventoryCheatController->ZeroCurrencies(); });
}

void InventoryDebugManager::AddAllCurrencies(int32_t increment) {
    for (const char* alias : LogiclessCurrencyAliases)
        _inventoryCheatApi->AddCurrency(alias, increment);
}

INJECT_FIELDS(InventoryInfoDebugMenu, Larkhill::Object, _inventoryDataSource)

void InventoryInfoDebugMenu::SetUp() {
    Register(this, TallowDebugMenuPaths::InventoryInfo::AllInfoLabel,
             &InventoryInfoDebugMenu::BuildVersionInfoString);
}

std::string InventoryInfoDebugMenu::BuildVersionInfoString() const {
    constexpr char LabelColor[] = "00FFFF";
    std::string text;
    for (const InventoryItemPtr& item : _inventoryDataSource->GetAllItems())
        if (item->ItemType != InventoryItemType::TRACKED_INVENTORY_ITEM &&
            item->ItemType != InventoryItemType::INVALID)
            text +=
                fmt::format("<color=\"#{}\">{}</color>: {}\n", LabelColor, item->ItemAlias, item->ItemCount);
    return text;
}

INJECT_FIELDS(MetaPlantDebugManager, Larkhill::Object, _plantDataManager, _inventoryCheatController)

void MetaPlantDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Plants;
    const auto offerSeeds = [this](const std::string& path, const PlantInfos& plants) {
        Register(this, path,
                 [this, plants](int32_t numSeeds) {
                     _inventoryCheatController->AddPlantSeedPacketsCheat(plants, numSeeds);
                 },
                 {.DefaultValue = 10});
    };
    offerSeeds(Paths::AddSeedsAllPlants.Text(), _plantDataManager->GetAllPlants());
    for (const PlantInfo* plant : _plantDataManager->GetAllPlants())
        offerSeeds(Paths::AddSeedsSinglePlantBasePath + plant->Name(), {plant});
}

INJECT_FIELDS(EnergyDebugManager, Larkhill::Object, _energyDataSource, _energyCheatApi, _energyController,
              _lagoonServiceController, _namedValueService)

void EnergyDebugManager::SetUp() {
    if (_namedValueService->IsDisabled(NamedThrottles::EnergySystem)) return;
    for (const EnergyServerDataModel& pool : _energyDataSource->EnergyList())
        RegisterPool(pool.StaticData.EnergyType);
}

void EnergyDebugManager::RegisterPool(const std::string& energyType) {
    namespace Paths = TallowDebugMenuPaths::Energy;
    Register(this, Paths::CurrentEnergyLabel.Format(energyType),
             [=, this] { return GetCurrentEnergyAmount(energyType); });
    Register(this, Paths::AddEnergyFormat.Format(energyType),
             [=, this](int32_t amount) { _energyCheatApi->AddEnergy(energyType, amount); },
             {.Min = 0, .DefaultValue = 1});
    Register(this, Paths::DeductEnergyFormat.Format(energyType),
             [=, this](int32_t amount) { _energyCheatApi->DeductEnergy(energyType, amount); },
             {.Min = 0, .DefaultValue = 1});

    const auto labelOf = [=, this](EnergyPurchaseMethod method) {
        return [=, this] { return DynamicLabelForPurchaseEnergy(energyType, method); };
    };
    const auto purchase = [=, this](EnergyPurchaseMethod method) {
        return [=, this] { _energyController->PurchaseEnergy(energyType, method); };
    };
    using enum EnergyPurchaseMethod;
    Register(this, Paths::PurchaseEnergyWithAdDisplay.Format(energyType),
             [=, this] { OnEnergyWatchAd(energyType); }, {.DynamicLabel = labelOf(AdWatch)});
    Register(this, Paths::PurchaseEnergyWithAdSkip.Format(energyType), purchase(AdWatch),
             {.DynamicLabel = labelOf(AdWatch)});
    Register(this, Paths::PurchaseEnergyWithGems.Format(energyType), purchase(Gems),
             {.DynamicLabel = labelOf(Gems)});
}

std::string EnergyDebugManager::GetCurrentEnergyAmount(const std::string& energyType) const {
    const EnergyInfo* energy = _energyController->TryGetEnergyByEnergyTypeString(energyType);
    return energy ? fmt::format("{}/{}", energy->CalculateCurrentEnergy(), energy->StaticData.SoftCap)
                  : "0/0";
}

std::string EnergyDebugManager::DynamicLabelForPurchaseEnergy(const std::string& energyType,
                                                              EnergyPurchaseMethod purchaseMethod) const {
    const EnergyServerDataModel* pool = _energyDataSource->TryGetEnergyByEnergyType(energyType);
    if (pool && purchaseMethod == EnergyPurchaseMethod::AdWatch)
        return fmt::format("{} Energy, {}/{}", pool->StaticData.AdWatchEnergyAmount, pool->RemainingAdWatches,
                           pool->StaticData.AdWatchMaximum);
    if (pool && purchaseMethod == EnergyPurchaseMethod::Gems)
        return fmt::format("{} Energy for {} Gems", pool->EnergyQuantityForPurchase, pool->CostForMoreEnergy);
    return "ERROR: Could not locate energy by type!";
}

void EnergyDebugManager::OnEnergyWatchAd(const std::string& energyType) {
    const EnergyInfo* energy = _energyController->TryGetEnergyByEnergyTypeString(energyType);
    if (!energy) return;
    const auto onAdStateChanged = [this, energyType](AdState state) {
        if (state == AdState::Completed)
            _energyController->PurchaseEnergy(energyType, EnergyPurchaseMethod::AdWatch);
    };
    _lagoonServiceController->RequestService(energy->PlacementLocation(), {}, onAdStateChanged, true);
}

INJECT_FIELDS(DonationsDebugManager, Larkhill::Object, _donationsCheatApi)

void DonationsDebugManager::SetUp() {
    Register(this, TallowDebugMenuPaths::Donations::SetAskForSeedsCooldown,
             [this](int32_t secondsFromNow) { _donationsCheatApi->SetAskForSeedsCooldown(secondsFromNow); },
             {.Min = 0});
}

INJECT_FIELDS(PlayerSessionDebugMenu, Larkhill::Object, _playerSessionDataModel, _playerSessionCheatApi,
              _serverClock, _namedValueService)

void PlayerSessionDebugMenu::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PlayerSession;
    Register(this, Paths::SessionData, [this] { return _playerSessionDataModel->ToString(); });
    Register(this, Paths::SessionExpiresIn, &PlayerSessionDebugMenu::SetSessionExpiresIn, {.Min = 0});
}

void PlayerSessionDebugMenu::SetSessionExpiresIn(int32_t minutes) {
    const TimeSpan remaining = _playerSessionDataModel->SessionExpiryDateTime() - _serverClock->Now();
    if (minutes >= static_cast<int64_t>(remaining.TotalMinutes()) % 60) return;
    const float buffer = _namedValueService->FloatValue(NamedFloats::SessionExpiryBufferTimeInMinutes);
    _playerSessionCheatApi->SetSessionExpiresIn(minutes + static_cast<int32_t>(buffer));
}

}  // namespace Tallow
