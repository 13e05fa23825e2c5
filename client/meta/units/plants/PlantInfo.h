#pragma once

#include <array>
#include <memory>

#include "client/meta/economy/currency/CurrencyInfo.h"
#include "client/meta/economy/items/ItemTypes.h"
#include "client/meta/units/info/IUnitInfo.h"

class PlantDetailDefinition;

namespace Tallow {

class PlantInfo;
struct IPlantInventoryItem;
struct PlantUpgradeOffer;
enum class PlantUpgradeType : int32_t;

enum class FirstSeedSource : int32_t { Invalid, GuildStore, PlayerNetworkReward = 5 };
ENUM_NAMES(FirstSeedSource, Invalid, GuildStore, PlayerNetworkReward)
enum class OwnedSeedSource : int32_t { Invalid, ClubStore, Block };

// One of the three levels of a plant that can be raised.
class PlantLevelInfo {
  public:
    PlantLevelInfo(const PlantInfo& plant, PlantUpgradeType type) : UpgradeType(type), _plant(plant) {}

    int32_t CurrentLevel() const;
    std::string NameLocId() const;
    std::string DescriptionLocId() const;
    std::string GetLocalizedName() const;
    std::string GetLocalizedDescription() const;
    UnitStatInfoList Stats() const;

    void AddLevelUpCost(const PlantUpgradeOffer& offer);  // only that for its next level counts

    const PlantUpgradeType UpgradeType;
    bool IsNextLevelOnOffer = false;  // whether the player can pay for it or not
    bool CanLevelUp = false;          // now
    bool IsAtMaxLevel = false;
    int32_t AwaitedPlantLevel = 0;  // from which on its next level is on offer; 0 if that is not ahead
    std::vector<CurrencyInfo> CostToLevelUp;

  private:
    const PlantInfo& _plant;
};

// One plant of the collection, with what the player has of it. Only the PlantDataManager makes and changes
// them; they stay where they are until the next boot.
class PlantInfo final : public IUnitInfo {
  public:
    PlantInfo(const UnitInfoDataDefinitions& data, const PlantDetailDefinition* detail);

    // The same plant as every level brings it, whatever the player has made of theirs.
    std::unique_ptr<PlantInfo> AsItFights() const;

    static std::string RarityToRarityLocId(Tallow::Rarity rarity);

    int32_t SunCost() const;
    const std::string& RoleType() const;
    std::string RoleTypeLocId() const { return UnitInfoUtils::LocIdOf("UNIT_ROLE_", RoleType()); }
    std::string UnlockReqLocId() const { return UnitInfoUtils::LocIdOf("PLANT_UNLOCKREQ_", Alias()); }
    std::span<const int32_t> PointOfLossTipIds() const override;

    const IPlantInventoryItem& PlantItem() const { return *_plantItem; }  // a locked one if it is not owned
    void SetPlantItem(std::shared_ptr<const IPlantInventoryItem> item) { _plantItem = std::move(item); }
    Tallow::UnlockStatus UnlockStatus() const;
    bool IsUsable() const { return UnlockStatus() == Tallow::UnlockStatus::Usable; }
    Tallow::Rarity Rarity() const;  // Invalid if it is not owned
    std::string RarityLocId() const { return RarityToRarityLocId(Rarity()); }

    int32_t CurrentLevel() const override { return BaseLevelInfo.CurrentLevel(); }
    int32_t LevelForStat(StatGrowthDependsOn growth, int32_t) const override;
    const PlantLevelInfo& LevelInfo(PlantUpgradeType type) const;
    int32_t CalculatePlantPower() const;

    PlantLevelInfo BaseLevelInfo, PlantFoodLevelInfo, TacobilityLevelInfo;
    int32_t SeedCount = 0;
    int32_t SeedsNeeded = 0;  // for its next level
    int32_t UnlockLevel = -1;
    Tallow::FirstSeedSource FirstSeedSource = {};
    Tallow::OwnedSeedSource OwnedSeedSource = {};
    bool IsLive = false;
    bool HasArrived = false;  // with a level that the player has reached
    bool IsNewToInventory = false, IsNewToTeamManager = false, HasBeenIntroducedToPlayer = false;

  private:
    friend class PlantLevelInfo;

    const PlantDetailDefinition& _detail;
    std::shared_ptr<const IPlantInventoryItem> _plantItem;
};

using PlantInfos = std::vector<const PlantInfo*>;

namespace PlantPowerUtils {
int32_t CalculateTeamPower(const PlantInfos& team);  // the average; 0 for none
}

}  // namespace Tallow
