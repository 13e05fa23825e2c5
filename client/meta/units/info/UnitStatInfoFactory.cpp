#include "client/meta/units/info/UnitStatInfoFactory.h"

#include <cmath>

#include "client/content/localization/CompactNumberFormatManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/meta/units/info/StatValues.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"

namespace Tallow {

namespace {

PlantStatDefinition MakeFallbackDefinition() {
    PlantStatDefinition definition;
    definition.SetAlias("unknown");
    definition.SetIconSpriteName("atlas.stats.icon_health");
    definition.SetValueFormatString("UNIT_DETAILS_STAT_SIMPLE_FORMAT");
    definition.SetDeltaValueFormatString("UNIT_DETAILS_STAT_DELTA_FORMAT");
    definition.SetInlineDisplayFormatString("UNIT_DETAILS_STAT_INLINE_FORMAT");
    return definition;
}

StatGrowthDependsOn GrowthOf(const PlantStatDefinition& definition) {
    const auto* named = NamesOf(StatGrowthDependsOn{}).Find(definition.StatGrowthDependsOn());
    const bool isExact = named && named->name == definition.StatGrowthDependsOn();
    return isExact ? static_cast<StatGrowthDependsOn>(named->value) : StatGrowthDependsOn::BaseLevel;
}

}  // namespace

const PlantStatDefinition& UnitStatDefinitionProvider::GetStatDefinition(std::string_view statAlias) {
    for (const PlantStatDefinition& definition : MetaContent::Get().PlantStatDatabase().StatDetails())
        if (definition.Alias() == statAlias) return definition;
    static const PlantStatDefinition fallback = MakeFallbackDefinition();
    return fallback;
}

INJECT_FIELDS(UnitStatInfoFactory, Larkhill::Object, _localization, _numbers)

UnitStatInfo UnitStatInfoFactory::Create(const std::string& statAlias, const IUnitInfo& unit,
                                         int32_t level) const {
    const PlantStatDefinition& definition = UnitStatDefinitionProvider::GetStatDefinition(statAlias);
    const StatGrowthDependsOn growth = GrowthOf(definition);
    level = unit.LevelForStat(growth, level);
    const StatValues now = GetNumberValueForLevel(statAlias, unit, level);
    const StatValues next = GetNumberValueForLevel(statAlias, unit, level + 1);

    const std::string value = Format(definition.ValueFormatString(), now);
    const std::string change = FormatChange(definition.DeltaValueFormatString(),
                                            StatValues(next.Min - now.Min, next.Max - now.Max).Round());
    return {
        .Alias = statAlias,
        .DisplayName = definition.TitleString(),
        .Icon = definition.IconSpriteName(),
        .ValueDisplay = value,
        .ValueDeltaDisplay = change,
        .InlineDisplay = _localization->Translate(definition.InlineDisplayFormatString(), {value, change}),
        .StatGrowthDependsOn = growth};
}

UnitStatInfoList UnitStatInfoFactory::CreateList(const Aliases& statAliases, const IUnitInfo& unit,
                                                 int32_t level) const {
    UnitStatInfoList stats;
    for (const std::string& alias : statAliases)
        stats.push_back(Create(alias, unit, level));
    return stats;
}

std::string UnitStatInfoFactory::Format(const std::string& locId, const StatValues& values) const {
    constexpr int32_t DisplayDigits = 3, DecimalPrecision = 1;
    const auto text = [this](float value) {
        return _numbers->FormatShortNumber(value, DisplayDigits, CompactNumberRounding::RoundToClosest,
                                           DecimalPrecision);
    };
    return _localization->Translate(locId, {text(values.Min), text(values.Max)});
}

// Returns the text for the change of a stat. There are separate texts for an increase and for a decrease, and
// the sign of Min decides between them. If Min doesn't change, returns an empty text, even if Max changes.
std::string UnitStatInfoFactory::FormatChange(const std::string& locId, const StatValues& change) const {
    if (std::abs(change.Min) < 1e-6f) return {};
    if (change.Min < 0) return Format(locId + "_NEGATIVE", {std::abs(change.Min), std::abs(change.Max)});
    return Format(locId, change);
}

}  // namespace Tallow
