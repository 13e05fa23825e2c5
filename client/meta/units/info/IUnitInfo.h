#pragma once

#include <span>
#include <string>
#include <vector>

#include "client/foundation/util/EnumNames.h"

class DamageTypeDefinition;
class UnitDefinition;
enum UnitType : int;

namespace Tallow {

class ILocalizationManager;
class UnitStatInfoFactory;

// Decides which of a plant's three levels a stat depends on.
enum class StatGrowthDependsOn : int32_t { BaseLevel, TacobilityLevel, PlantFoodLevel };
ENUM_NAMES(StatGrowthDependsOn, BaseLevel, TacobilityLevel, PlantFoodLevel)

// One row of a unit's stats, ready to be shown.
struct UnitStatInfo {
    std::string Alias;
    std::string DisplayName;  // the id of a text
    std::string Icon;
    std::string ValueDisplay;
    std::string ValueDeltaDisplay;  // the change at the next level; empty if StatValues::Min stays the same
    std::string InlineDisplay;      // the texts of value and change together, for use within a description
    Tallow::StatGrowthDependsOn StatGrowthDependsOn = {};
};
using UnitStatInfoList = std::vector<UnitStatInfo>;

// The data from which an IUnitInfo is made. All of it stays valid until the next boot.
struct UnitInfoDataDefinitions {
    const UnitDefinition& Unit;
    const DamageTypeDefinition& DamageType;
    const ILocalizationManager& Localization;
    const UnitStatInfoFactory& Stats;
};

namespace UnitInfoUtils {

// Returns the id of a text: `prefix`, followed by `word` in upper case.
std::string LocIdOf(std::string_view prefix, std::string_view word);
inline std::string GetUnitNameLocId(std::string_view alias) { return LocIdOf("UNIT_NAME_", alias); }
std::string GetPortrait(const std::string& alias);
// Returns the description, in which the stats replace {0}, {1} and so on.
std::string FormatDescriptionString(std::string_view locId, const UnitStatInfoList& stats,
                                    const ILocalizationManager& localization);

}  // namespace UnitInfoUtils

// Gives screens the data of a plant or a zombie, such as its name, its portrait and its stats.
class IUnitInfo {
  public:
    IUnitInfo(const IUnitInfo&) = delete;
    virtual ~IUnitInfo() = default;

    int32_t UnitId() const;
    const std::string& Alias() const;
    const std::string& Name() const;
    ::UnitType UnitType() const;
    bool IsMiniBoss() const;
    int32_t DamageTypeId() const;
    const std::string& DamageTypeAlias() const;
    std::span<const int32_t> ThreatVectorIds() const;
    std::span<const int32_t> StrongAgainstUnitIds() const;
    virtual std::span<const int32_t> PointOfLossTipIds() const = 0;

    const std::string& PrefabName() const;
    std::string UnitDetailsPrefab() const;  // the asset may not exist
    std::string Portrait() const { return UnitInfoUtils::GetPortrait(Alias()); }

    std::string NameLocId() const { return UnitInfoUtils::GetUnitNameLocId(Alias()); }
    std::string GetLocalizedName() const;
    std::string GetLocalizedUnitIntroText() const;
    std::string GetLocalizedFlavorText() const;

    virtual int32_t CurrentLevel() const = 0;
    // Returns the level for which a stat is calculated: `askedLevel`, or for a plant the one of its three
    // levels on which the stat depends.
    virtual int32_t LevelForStat(StatGrowthDependsOn, int32_t askedLevel) const { return askedLevel; }
    float Cooldown() const;  // in seconds; 0 except for plants
    int32_t GetDamageForLevel(int32_t level) const;
    int32_t GetHealthForLevel(int32_t level) const;
    // Returns 0 if the unit has no table with this alias.
    float GetCustomStatData(int32_t level, const std::string& alias) const;

  protected:
    explicit IUnitInfo(const UnitInfoDataDefinitions& data) : _data(data) {}

    static std::span<const int32_t> SpanOf(const auto& ids) {
        return {ids.data(), static_cast<size_t>(ids.size())};
    }

    const UnitInfoDataDefinitions _data;
};

}  // namespace Tallow
