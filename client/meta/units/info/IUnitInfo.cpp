#include "client/meta/units/info/IUnitInfo.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/text/Unicode.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

using TallowSimCoreLib::Game::UnitDefinitionExtensions::GetStatValue;

std::string UnitInfoUtils::LocIdOf(std::string_view prefix, std::string_view word) {
    return std::string(prefix) + Vantor::Text::Unicode::ToUpper(word);
}

std::string UnitInfoUtils::GetPortrait(const std::string& alias) {
    return "atlas.portrait_" + alias + ".portrait_" + alias;
}

std::string UnitInfoUtils::FormatDescriptionString(std::string_view locId, const UnitStatInfoList& stats,
                                                   const ILocalizationManager& localization) {
    LocParameters parameters;
    for (const UnitStatInfo& stat : stats)
        parameters.emplace_back(stat.InlineDisplay);
    return localization.Translate(locId, parameters);
}

int32_t IUnitInfo::UnitId() const { return _data.Unit.Id(); }
const std::string& IUnitInfo::Alias() const { return _data.Unit.Alias(); }
const std::string& IUnitInfo::Name() const { return _data.Unit.Name(); }
::UnitType IUnitInfo::UnitType() const { return _data.Unit.Type(); }
bool IUnitInfo::IsMiniBoss() const { return TallowSimCoreLib::Game::BossUtils::IsMiniBoss(_data.Unit); }
int32_t IUnitInfo::DamageTypeId() const { return _data.DamageType.Id(); }
const std::string& IUnitInfo::DamageTypeAlias() const { return _data.DamageType.Alias(); }
std::span<const int32_t> IUnitInfo::ThreatVectorIds() const { return SpanOf(_data.Unit.ThreatVectorIds()); }
std::span<const int32_t> IUnitInfo::StrongAgainstUnitIds() const {
    return SpanOf(_data.Unit.StrongAgainstUnitIds());
}
const std::string& IUnitInfo::PrefabName() const { return _data.Unit.PrefabName(); }

// A mini-boss, whose alias ends in "mb", is shown like the unit that it is made from.
std::string IUnitInfo::UnitDetailsPrefab() const {
    const bool hasSuffix = IsMiniBoss() && Vantor::Text::Unicode::ToUpper(Alias()).ends_with("MB");
    return "prefab.UnitDetails_" + Alias().substr(0, Alias().size() - (hasSuffix ? 2 : 0));
}

std::string IUnitInfo::GetLocalizedName() const { return _data.Localization.Translate(NameLocId()); }

std::string IUnitInfo::GetLocalizedUnitIntroText() const {
    return _data.Localization.Translate(
        UnitInfoUtils::LocIdOf("UNIT_INTRO_", IsMiniBoss() ? "MEGAMINION" : Alias()));
}

std::string IUnitInfo::GetLocalizedFlavorText() const {
    return _data.Localization.Translate(UnitInfoUtils::LocIdOf("UNIT_FLAVOR_", Alias()));
}

float IUnitInfo::Cooldown() const { return _data.Unit.UnitProperties().Plant().CooldownInMs() / 1000.f; }
int32_t IUnitInfo::GetDamageForLevel(int32_t level) const {
    return GetStatValue(_data.Unit, "Damage", level);
}
int32_t IUnitInfo::GetHealthForLevel(int32_t level) const {
    return GetStatValue(_data.Unit, "Health", level);
}

float IUnitInfo::GetCustomStatData(int32_t level, const std::string& alias) const {
    return static_cast<float>(GetStatValue(_data.Unit, alias, level));
}

}  // namespace Tallow
