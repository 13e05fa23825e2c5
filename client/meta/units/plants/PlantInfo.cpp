#include "client/meta/units/plants/PlantInfo.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/meta/economy/currency/CurrencyUtils.h"
#include "client/meta/economy/items/InventoryItems.h"
#include "client/meta/economy/offers/UpgradeOffers.h"
#include "client/meta/units/info/UnitStatInfoFactory.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"

namespace Tallow {

namespace {

struct LevelTrack {
    int32_t IPlantInventoryItem::* Level;
    const char *NamePrefix, *DescriptionPrefix;
    const UnitStatInfoFactory::Aliases& (PlantDetailDefinition::*StatAliases)() const;
};

// One row for each PlantUpgradeType, in the order of that enum.
constexpr LevelTrack kLevelTracks[] = {
    {&IPlantInventoryItem::CurrentLevel, "UNIT_NAME_", "UNIT_DESCRIPTION_",
     &PlantDetailDefinition::PrimaryStatAliases},
    {&IPlantInventoryItem::TacoAbilityLevel, "UNIT_TACO_NAME_", "UNIT_TACO_DESC_",
     &PlantDetailDefinition::TacobilityStatAliases},
    {&IPlantInventoryItem::PlantFoodLevel, "UNIT_PF_NAME_", "UNIT_PF_DESC_",
     &PlantDetailDefinition::PlantFoodStatAliases},
};

const LevelTrack& TrackOf(PlantUpgradeType type) { return kLevelTracks[static_cast<int>(type)]; }

}  // namespace

int32_t PlantLevelInfo::CurrentLevel() const { return _plant.PlantItem().*TrackOf(UpgradeType).Level; }

std::string PlantLevelInfo::NameLocId() const {
    return UnitInfoUtils::LocIdOf(TrackOf(UpgradeType).NamePrefix, _plant.Alias());
}

std::string PlantLevelInfo::DescriptionLocId() const {
    return UnitInfoUtils::LocIdOf(TrackOf(UpgradeType).DescriptionPrefix, _plant.Alias());
}

std::string PlantLevelInfo::GetLocalizedName() const {
    return _plant._data.Localization.Translate(NameLocId());
}

std::string PlantLevelInfo::GetLocalizedDescription() const {
    return UnitInfoUtils::FormatDescriptionString(DescriptionLocId(), Stats(), _plant._data.Localization);
}

UnitStatInfoList PlantLevelInfo::Stats() const {
    return _plant._data.Stats.CreateList((_plant._detail.*TrackOf(UpgradeType).StatAliases)(), _plant,
                                         CurrentLevel());
}

void PlantLevelInfo::AddLevelUpCost(const PlantUpgradeOffer& offer) {
    if (offer.UpgradeType == UpgradeType && offer.OfferLevel == CurrentLevel() + 1)
        CurrencyBalanceUtils::SetCurrenciesFromPrice(offer.Price, CostToLevelUp);
}

PlantInfo::PlantInfo(const UnitInfoDataDefinitions& data, const PlantDetailDefinition* detail)
    : IUnitInfo(data),
      BaseLevelInfo(*this, PlantUpgradeType::Level),
      PlantFoodLevelInfo(*this, PlantUpgradeType::PlantFoodLevel),
      TacobilityLevelInfo(*this, PlantUpgradeType::TacoAbilityLevel),
      _detail(detail ? *detail : PlantDetailDefinition::default_instance()),
      _plantItem(std::make_shared<LockedPlantInventoryItem>(UnitId())) {}

std::unique_ptr<PlantInfo> PlantInfo::AsItFights() const {
    auto plant = std::make_unique<PlantInfo>(_data, &_detail);
    auto item = std::make_shared<LockedPlantInventoryItem>(UnitId());
    item->CurrentLevel = item->PlantFoodLevel = item->TacoAbilityLevel = 1;
    plant->SetPlantItem(std::move(item));
    return plant;
}

std::string PlantInfo::RarityToRarityLocId(Tallow::Rarity rarity) {
    return UnitInfoUtils::LocIdOf("UNIT_RARITY_", Larkhill::EnumUtil::ToString(rarity));
}

int32_t PlantInfo::SunCost() const {
    return static_cast<int32_t>(_data.Unit.UnitProperties().Plant().SunCost());
}
const std::string& PlantInfo::RoleType() const { return _detail.PlantRoleType(); }
std::span<const int32_t> PlantInfo::PointOfLossTipIds() const { return SpanOf(_detail.PointOfLossTipIds()); }
UnlockStatus PlantInfo::UnlockStatus() const { return _plantItem->UnlockStatus; }

Rarity PlantInfo::Rarity() const {
    const auto* owned = dynamic_cast<const PlantInventoryItem*>(_plantItem.get());
    return owned ? owned->Rarity : Tallow::Rarity::Invalid;
}

int32_t PlantInfo::LevelForStat(StatGrowthDependsOn growth, int32_t) const {
    if (growth == StatGrowthDependsOn::TacobilityLevel) return TacobilityLevelInfo.CurrentLevel();
    return growth == StatGrowthDependsOn::PlantFoodLevel ? PlantFoodLevelInfo.CurrentLevel() : CurrentLevel();
}

const PlantLevelInfo& PlantInfo::LevelInfo(PlantUpgradeType type) const {
    if (type == PlantUpgradeType::TacoAbilityLevel) return TacobilityLevelInfo;
    return type == PlantUpgradeType::PlantFoodLevel ? PlantFoodLevelInfo : BaseLevelInfo;
}

int32_t PlantInfo::CalculatePlantPower() const {
    return 80 * CurrentLevel() +
           50 * (PlantFoodLevelInfo.CurrentLevel() + TacobilityLevelInfo.CurrentLevel());
}

int32_t PlantPowerUtils::CalculateTeamPower(const PlantInfos& team) {
    int32_t sum = 0;
    for (const PlantInfo* plant : team)
        sum += plant->CalculatePlantPower();
    return team.empty() ? 0 : sum / static_cast<int32_t>(team.size());
}

}  // namespace Tallow
