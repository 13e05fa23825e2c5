#include "client/meta/units/plants/PlantDataManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/Unicode.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/meta/progression/features/FeatureUnlockDataSource.h"
#include "client/meta/units/info/UnitStatInfoFactory.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "shared/meta/PlantAcquisitionProperties.proto.h"
#include "shared/meta/PlantAvailabilityProperties.proto.h"

namespace Tallow {

namespace {

FirstSeedSource GetFirstSeedSourceFromData(DominantVisual source) {
    switch (source) {
        case DOMINANT_VISUAL_NOT_FOUND:
        case DOMINANT_VISUAL_SKIRMISH_REWARDS:
        case DOMINANT_VISUAL_DAILY_DEALS:
        case DOMINANT_VISUAL_CLUB_STORE:
            return FirstSeedSource::GuildStore;
        case DOMINANT_VISUAL_PLAYER_NETWORK_REWARD:
            return FirstSeedSource::PlayerNetworkReward;
        default:
            return FirstSeedSource::Invalid;
    }
}

OwnedSeedSource GetOwnedSeedSourceFromData(DominantVisual source) {
    if (source == DOMINANT_VISUAL_SKIRMISH_REWARDS) return OwnedSeedSource::Block;
    return source == DOMINANT_VISUAL_CLUB_STORE ? OwnedSeedSource::ClubStore : OwnedSeedSource::Invalid;
}

template <class Item>
std::shared_ptr<const Item> FindItemOfPlant(const InventoryDataSource& inventory, InventoryItemType type,
                                            int32_t plantId) {
    for (const InventoryItemPtr& item : inventory.GetAllItemsOfType(type))
        if (auto typed = std::dynamic_pointer_cast<const Item>(item); typed && typed->PlantId == plantId)
            return typed;
    return nullptr;
}

}  // namespace

INJECT_FIELDS(PlantDataManager, DataPropagator, _inventory, _offers, _currencies, _features, _gameData,
              _staticData, _localization, _stats, _gameEvents, _badgeInfoUtil)

// ---- Queries

const PlantInfos& PlantDataManager::GetAllPlants() {
    if (!_allPlants.empty() || !_gameData->IsReady()) return _allPlants;
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units())
        if (PlantStaticDataProvider::IsUnitASelectablePlant(unit)) CreatePlantInfo(unit);
    return _allPlants;
}

PlantInfo* PlantDataManager::Find(int32_t plantId) {
    GetAllPlants();
    const auto plant = std::ranges::find(_plants, plantId, &PlantInfo::UnitId);
    return plant == _plants.end() ? nullptr : &*plant;
}

const PlantInfo* PlantDataManager::GetPlantInfoById(int32_t plantId) {
    const PlantInfo* plant = Find(plantId);
    if (!plant && plantId > 0)
        TallowLog::Error(LogCategory::Gameplay,
                         fmt::format("GetPlantInfoById: Plant ID ({}) not found in unit data!", plantId));
    return plant;
}

const PlantInfo* PlantDataManager::GetPlantInfoBySeedItemAlias(std::string_view seedItemAlias) {
    constexpr std::string_view kEnding = "_SEED";
    if (!Vantor::Text::Unicode::ToUpper(seedItemAlias).ends_with(kEnding)) return nullptr;
    seedItemAlias.remove_suffix(kEnding.size());
    return Find(_staticData->GetPlantIdForPlantAlias(seedItemAlias));
}

const PlantInfo* PlantDataManager::GetPlantInfoByPlantItemAlias(std::string_view plantItemAlias) {
    for (const auto& item : _inventory->GetAllItemsOfType<PlantInventoryItem>(InventoryItemType::PLANT))
        if (item->ItemAlias == plantItemAlias) return Find(item->PlantId);
    return nullptr;
}

bool PlantDataManager::IsPlantUnlockableByLevel(int32_t plantId) const {
    return _staticData->IsPlantUnlockableByLevel(plantId);
}

std::shared_ptr<const PlantInventoryItem> PlantDataManager::FindPlantItem(int32_t plantId) const {
    return FindItemOfPlant<PlantInventoryItem>(*_inventory, InventoryItemType::PLANT, plantId);
}

std::shared_ptr<const SeedInventoryItem> PlantDataManager::FindSeedItem(int32_t plantId) const {
    return FindItemOfPlant<SeedInventoryItem>(*_inventory, InventoryItemType::SEED, plantId);
}

PlantUpgradeOfferPtr PlantDataManager::GetUpgradeOffer(const PlantInfo& plant, PlantUpgradeType type) const {
    return _offers->TryGetPlantUpgradeOffer(plant.UnitId(), plant.LevelInfo(type).CurrentLevel() + 1, type);
}

bool PlantDataManager::IsNextLevelOnOffer(const PlantInfo& plant, PlantUpgradeType type) const {
    if (!plant.IsUsable() || (type == PlantUpgradeType::PlantFoodLevel && !IsPlantFoodUnlocked()))
        return false;
    const PlantUpgradeOfferPtr offer = GetUpgradeOffer(plant, type);
    return offer && plant.CurrentLevel() >= offer->MinPlantLevel;
}

bool PlantDataManager::CanLevelUpPlant(const PlantInfo& plant, PlantUpgradeType type) const {
    return IsNextLevelOnOffer(plant, type) &&
           _offers->HaveResourcesForUpgrade(*GetUpgradeOffer(plant, type), plant.UnitId());
}

bool PlantDataManager::IsPlantFoodUnlocked() const {
    const FeatureUnlockInfo* feature = _features->Find(UnlockableFeature::PlantFood);
    return feature && feature->IsUnlockedAndEnabled();
}

// ---- Updates

void PlantDataManager::CreatePlantInfo(const UnitDefinition& unit) {
    const int32_t id = unit.Id();
    PlantInfo& plant = _plants.emplace_back(
        UnitInfoDataDefinitions{unit, _gameData->GetDamageTypeDefinition(unit.DamageTypeId()), *_localization,
                                *_stats},
        _staticData->FindPlantDetail(id));
    _allPlants.push_back(&plant);
    plant.UnlockLevel = _staticData->GetPlantUnlockLevelForPlantId(id);
    plant.FirstSeedSource =
        GetFirstSeedSourceFromData(_staticData->GetPlantAcquisitionPropertiesForPlantId(id).DominantVisual());
    plant.OwnedSeedSource = GetOwnedSeedSourceFromData(
        _staticData->GetPlantAvailabilityPropertiesForPlantId(id).DominantVisual());
    plant.IsLive = true;
    if (auto item = FindPlantItem(id)) plant.SetPlantItem(item);
    UpdatePlantData(plant);
}

void PlantDataManager::OnInitialize() {
    using Self = PlantDataManager;
    Subscribe<&Self::OnPricesChanged<::Offer>>(_offers->DataUpdated(), this);
    Subscribe<&Self::OnPricesChanged<CurrencyBalance>>(_currencies->DataUpdated(), this);
    Subscribe<&Self::OnInventoryChanged>(_inventory->DataUpdated(), this);
    Subscribe<&Self::OnFeatureUnlocksUpdated>(_features->FeatureUnlocksUpdated, this);

    RefreshPlantInfos();  // for infos that were created before the player's items arrived
    UpdateTeamManagerNewPlantsBadge();
}

void PlantDataManager::OnInventoryChanged(const std::vector<InventoryItemPtr>& items) {
    for (const InventoryItemPtr& item : items) {
        PlantInfo* plant = nullptr;
        if (const auto* seeds = dynamic_cast<const SeedInventoryItem*>(item.get()))
            plant = Find(seeds->PlantId);
        if (const auto* owned = dynamic_cast<const PlantInventoryItem*>(item.get()))
            plant = Find(owned->PlantId);
        if (plant && UpdatePlantData(*plant)) AddUpdatedItem(plant);
    }
}

void PlantDataManager::OnFeatureUnlocksUpdated() {
    if (IsPlantFoodUnlocked()) RefreshPlantInfos();
}

void PlantDataManager::RefreshPlantInfos() {
    for (PlantInfo& plant : _plants)
        if (UpdatePlantData(plant)) AddUpdatedItem(&plant);
}

bool PlantDataManager::UpdatePlantData(PlantInfo& plant) const {
    const std::array tracks = {&plant.BaseLevelInfo, &plant.PlantFoodLevelInfo, &plant.TacobilityLevelInfo};
    const std::shared_ptr<const IPlantInventoryItem> item = FindPlantItem(plant.UnitId());
    bool hasChanged = item.get() != &plant.PlantItem();
    plant.SetPlantItem(item ? item : std::make_shared<LockedPlantInventoryItem>(plant.UnitId()));
    if (const auto* offers = _offers->GetUpgradeOffersForPlantId(plant.UnitId()))
        for (const PlantUpgradeOfferPtr& offer : *offers)
            for (PlantLevelInfo* track : tracks)
                track->AddLevelUpCost(*offer);

    const auto update = [&](auto& field, auto value) { hasChanged |= std::exchange(field, value) != value; };
    update(plant.SeedsNeeded, _offers->GetSeedCountNeeded(plant.PlantItem()));
    for (PlantLevelInfo* track : tracks) {
        update(track->IsNextLevelOnOffer, IsNextLevelOnOffer(plant, track->UpgradeType));
        update(track->CanLevelUp, CanLevelUpPlant(plant, track->UpgradeType));
        update(track->IsAtMaxLevel, plant.IsUsable() && !GetUpgradeOffer(plant, track->UpgradeType));
    }
    const auto seeds = FindSeedItem(plant.UnitId());
    update(plant.SeedCount, seeds ? seeds->ItemCount : 0);
    return hasChanged;
}

void PlantDataManager::SetArrivals(int32_t reachedLevel, int32_t seenLevel) {
    GetAllPlants();
    for (PlantInfo& plant : _plants) {
        plant.HasArrived = plant.UnlockLevel <= reachedLevel;
        plant.IsNewToInventory = plant.IsNewToTeamManager = plant.HasArrived && plant.UnlockLevel > seenLevel;
    }
    UpdateTeamManagerNewPlantsBadge();
}

void PlantDataManager::UpdateTeamManagerNewPlantsBadge() {
    const auto count =
        static_cast<int32_t>(std::ranges::count(GetAllPlants(), true, &PlantInfo::IsNewToTeamManager));
    _gameEvents->Broadcast(GameEvents::Badge::UpdateSource,
                           _badgeInfoUtil->CreateBadgeInfoWithCount(
                               {BadgeSource::TeamManager, BadgeCondition::TeamManagerNewPlants}, count));
}

}  // namespace Tallow
