#include "client/meta/units/zombies/ZombieInfo.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/meta/units/info/UnitStatInfoFactory.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/ZombiePool.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"

namespace Tallow {

int32_t ZombieInfo::Score() const {
    return static_cast<int32_t>(_data.Unit.UnitProperties().Zombie().Score());
}
std::string ZombieInfo::RoleTypeLocId() const { return "ZOMBIE_ROLE_" + _detail.RoleType(); }
std::span<const int32_t> ZombieInfo::PointOfLossTipIds() const { return SpanOf(_detail.PointOfLossTipIds()); }

std::string ZombieInfo::GetLocalizedDescription() const {
    return UnitInfoUtils::FormatDescriptionString(DescriptionLocId(), Stats(), _data.Localization);
}

UnitStatInfoList ZombieInfo::UpdateLevelAndCalculateStats(int32_t level) {
    _level = level;
    return Stats();
}

UnitStatInfoList ZombieInfo::Stats() const {
    return _data.Stats.CreateList(_detail.StatAliases(), *this, _level);
}

const ZombiePoolDefinition& ZombieInfo::FamilyPool() const {
    return _pools.empty() ? ZombiePoolDefinition::default_instance() : *_pools.front();
}

// Adds no space after the heading, because its translations end with one. If a pool's name has no
// translation, shows the id of the name's text.
std::string ZombieInfo::GetLocalizedAdditionalPools() const {
    if (!HasAdditionalPools()) return {};
    std::string text = _data.Localization.Translate("ZOMBIE_POOLS_ALSO_APPEARS_IN");
    for (size_t i = 1; i < _pools.size(); ++i) {
        const std::string id = UnitInfoUtils::LocIdOf("ZOMBIE_POOL_", _pools[i]->Alias());
        if (i > 1) text += ", ";
        text += _data.Localization.HasTranslation(id) ? _data.Localization.Translate(id) : id;
    }
    return text;
}

}  // namespace Tallow
