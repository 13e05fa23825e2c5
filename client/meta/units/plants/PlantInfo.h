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

// One of a plant's three levels, which the player can raise.
class PlantLevelInfo {
  public:
    PlantLevelInfo(const PlantInfo& plant, PlantUpgradeType type) : UpgradeType(type), _plant(plant) {}

    int32_t CurrentLevel() const;
    std::string NameLocId() const;
    std::string DescriptionLocId() const;
    std::string GetLocalizedName() const;
    std::string GetLocalizedDescription() const;
    UnitStatInfoList Stats() const;

    void AddLevelUpCost(const PlantUpgradeOffer& offer);  // ignores offers for other levels than the next one

    const PlantUpgradeType UpgradeType;
    bool IsNextLevelOnOffer = false;  // true even if the player can't pay for it
    bool CanLevelUp = false;          // the next level is on offer, and the player can pay for it
    bool IsAtMaxLevel = false;
    std::vector<CurrencyInfo> CostToLevelUp;

  private:
    const PlantInfo& _plant;
};

// Gives screens the data of one plant, and the levels and seeds that the player has for it. The
// PlantDataManager owns and changes these objects, except for the copies that AsItFights returns. Pointers to
// its objects stay valid until the next boot.
class PlantInfo final : public IUnitInfo {
  public:
    PlantInfo(const UnitInfoDataDefinitions& data, const PlantDetailDefinition* detail);

    // Returns a copy in which all levels are 1, as in every battle.
    std::unique_ptr<PlantInfo> AsItFights() const;

    static std::string RarityToRarityLocId(Tallow::Rarity rarity);

    int32_t SunCost() const;
    const std::string& RoleType() const;
    std::string RoleTypeLocId() const { return UnitInfoUtils::LocIdOf("UNIT_ROLE_", RoleType()); }
    std::string UnlockReqLocId() const { return UnitInfoUtils::LocIdOf("PLANT_UNLOCKREQ_", Alias()); }
    std::span<const int32_t> PointOfLossTipIds() const override;

    const IPlantInventoryItem& PlantItem() const { return *_plantItem; }  // a locked item if not owned
    void SetPlantItem(std::shared_ptr<const IPlantInventoryItem> item) { _plantItem = std::move(item); }
    Tallow::UnlockStatus UnlockStatus() const;
    bool IsUsable() const { return UnlockStatus() == Tallow::UnlockStatus::Usable; }
    Tallow::Rarity Rarity() const;  // Invalid if the plant is not owned
    std::string RarityLocId() const { return RarityToRarityLocId(Rarity()); }

    int32_t CurrentLevel() const override { return BaseLevelInfo.CurrentLevel(); }
    int32_t LevelForStat(StatGrowthDependsOn growth, int32_t) const override;
    const PlantLevelInfo& LevelInfo(PlantUpgradeType type) const;
    int32_t CalculatePlantPower() const;

    PlantLevelInfo BaseLevelInfo, PlantFoodLevelInfo, TacobilityLevelInfo;
    int32_t SeedCount = 0;
    int32_t SeedsNeeded = 0;  // for the plant's next level
    int32_t UnlockLevel = -1;
    Tallow::FirstSeedSource FirstSeedSource = {};
    Tallow::OwnedSeedSource OwnedSeedSource = {};
    bool IsLive = false;
    bool HasArrived = false;  // true once the player has reached UnlockLevel
    bool IsNewToInventory = false, IsNewToTeamManager = false, HasBeenIntroducedToPlayer = false;

  private:
    friend class PlantLevelInfo;

    const PlantDetailDefinition& _detail;
    std::shared_ptr<const IPlantInventoryItem> _plantItem;
};

using PlantInfos = std::vector<const PlantInfo*>;

namespace PlantPowerUtils {
int32_t CalculateTeamPower(const PlantInfos& team);  // the average power of its plants; 0 for an empty team
}

}  // namespace Tallow
