#pragma once

#include <deque>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/units/plants/PlantInfo.h"

namespace Tallow {

class BadgeInfoUtil;
struct BaseInventoryItem;
class CurrencyDataSource;
class FeatureUnlockDataSource;
class GameDataModelProvider;
class GameEventManager;
class InventoryDataSource;
class OfferDataManager;
struct PlantInventoryItem;
class PlantStaticDataProvider;
struct SeedInventoryItem;

// The player's collection of plants. It has a PlantInfo for each plant that can be on a team. The infos are
// created when they are first asked for. After Initialize, this class updates the infos when the player's
// items, offers, currencies or features change, and announces the infos that have changed. Functions that
// find nothing return null.
class PlantDataManager final : public BaseGameDataManager<const PlantInfo*> {
    INJECTABLE();

  public:
    const PlantInfos& GetAllPlants();  // in the order of the combat data
    const PlantInfo* TryGetPlantInfoById(int32_t plantId) { return Find(plantId); }
    const PlantInfo* GetPlantInfoById(int32_t plantId);  // logs an error if an id above 0 is unknown
    const PlantInfo* GetPlantInfoBySeedItemAlias(std::string_view seedItemAlias);
    const PlantInfo* GetPlantInfoByPlantItemAlias(std::string_view plantItemAlias);

    bool IsPlantUnlockableByLevel(int32_t plantId) const;
    bool IsPlantUnlocked(int32_t plantId) const { return FindPlantItem(plantId) != nullptr; }
    std::shared_ptr<const SeedInventoryItem> FindSeedItem(int32_t plantId) const;
    std::shared_ptr<const PlantUpgradeOffer> GetUpgradeOffer(
        const PlantInfo& plant, PlantUpgradeType type) const;  // for the plant's next level

    // Marks plants whose unlock level is at most `reachedLevel` as arrived. Of these, marks the plants whose
    // unlock level is above `seenLevel` as new to the player.
    void SetArrivals(int32_t reachedLevel, int32_t seenLevel);

    // These do nothing: what the player has seen of a plant is not stored.
    void SetPlantStatsReceivedInPinata(int32_t) {}
    void SetPlantViewedInfo(int32_t) {}
    void SetPlantIntroduced(int32_t) {}

  private:
    void OnInitialize() override;
    void OnInventoryChanged(const std::vector<std::shared_ptr<const BaseInventoryItem>>& items);
    template <class Item>
    void OnPricesChanged(const std::vector<Item>&) {
        RefreshPlantInfos();
    }
    void OnFeatureUnlocksUpdated();

    PlantInfo* Find(int32_t plantId);
    std::shared_ptr<const PlantInventoryItem> FindPlantItem(int32_t plantId) const;
    void CreatePlantInfo(const UnitDefinition& unit);
    void RefreshPlantInfos();
    bool UpdatePlantData(PlantInfo& plant) const;  // returns whether anything has changed
    bool IsNextLevelOnOffer(const PlantInfo& plant, PlantUpgradeType type) const;
    bool CanLevelUpPlant(const PlantInfo& plant, PlantUpgradeType type) const;
    bool IsPlantFoodUnlocked() const;
    void UpdateTeamManagerNewPlantsBadge();

    InventoryDataSource* _inventory = nullptr;
    OfferDataManager* _offers = nullptr;
    CurrencyDataSource* _currencies = nullptr;
    FeatureUnlockDataSource* _features = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    const PlantStaticDataProvider* _staticData = nullptr;
    const ILocalizationManager* _localization = nullptr;
    const UnitStatInfoFactory* _stats = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const BadgeInfoUtil* _badgeInfoUtil = nullptr;

    std::deque<PlantInfo> _plants;
    PlantInfos _allPlants;
};

}  // namespace Tallow
