#include "client/meta/units/zombies/ZombieDataManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/units/info/UnitStatInfoFactory.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/ZombieDetailDefinition.proto.h"

namespace Tallow {

namespace {

const ZombieDetailDefinition& FindZombieDetail(const UnitDefinition& unit) {
    for (const ZombieDetailDefinition& detail : MetaContent::Get().ZombieDetailDatabase().ZombieDetails())
        if (detail.Id() == unit.Id()) return detail;
    TallowLog::Error(LogCategory::Gameplay, "Could not find zombie details for " + unit.Alias());
    return ZombieDetailDefinition::default_instance();
}

}  // namespace

INJECT_FIELDS(ZombieDataManager, DataPropagator, _gameData, _localization, _stats, _progression, _gameEvents)

void ZombieDataManager::OnInitialize() {
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units()) {
        if (!unit.UnitProperties().HasZombie() || TryGetZombieInfoById(unit.Id())) continue;
        const UnitInfoDataDefinitions data{unit, _gameData->GetDamageTypeDefinition(unit.DamageTypeId()),
                                           *_localization, *_stats};
        _allZombies.push_back(&_zombies.emplace_back(data, FindZombieDetail(unit)));
        _zombies.back().IsNewToPlayer = IsZombieNew(unit.Id());
    }
    UpdateUnlocks();
    Subscribe<&ZombieDataManager::UpdateUnlocks>(_gameEvents,
                                                 GameEvents::PlayerProgression::PlayerLevelUpdated, this);
}

void ZombieDataManager::UpdateUnlocks() {
    constexpr int32_t kHighestPlayerLevel = 1;
    for (ZombieInfo& zombie : _zombies) {
        zombie.IsUnlocked = _progression->CurrentLevel() >= zombie.UnlockLevel;
        zombie.CanBeUnlocked = kHighestPlayerLevel >= zombie.UnlockLevel;
    }
}

ZombieInfo* ZombieDataManager::TryGetZombieInfoById(int32_t unitId) const {
    const auto zombie = std::ranges::find(_allZombies, unitId, &ZombieInfo::UnitId);
    return zombie == _allZombies.end() ? nullptr : *zombie;
}

ZombieInfo* ZombieDataManager::GetZombieInfoById(int32_t unitId) const {
    ZombieInfo* zombie = TryGetZombieInfoById(unitId);
    if (!zombie)
        TallowLog::Error(LogCategory::Gameplay,
                         fmt::format("Zombie ID ({}) not found in unit data!", unitId));
    return zombie;
}

ZombieInfos ZombieDataManager::GetZombieInfos(std::span<const int32_t> unitIds) const {
    ZombieInfos zombies;
    for (int32_t unitId : unitIds)
        if (ZombieInfo* zombie = GetZombieInfoById(unitId)) zombies.push_back(zombie);
    return zombies;
}

ZombieInfo& ZombieDataManager::GetZombieInfoByIdSafeDefault(int32_t unitId) const {
    if (ZombieInfo* zombie = GetZombieInfoById(unitId)) return *zombie;
    if (_allZombies.empty())
        throw std::runtime_error("Zero zombies defined in ZombieDataManager! This will fail hard");
    return *_allZombies.front();
}

ZombieInfos ZombieDataManager::GetAllDuplicateZombies(const ZombieInfo& zombie) const {
    ZombieInfos duplicates = _allZombies;
    std::erase_if(duplicates, [&](const ZombieInfo* other) { return other->Alias() != zombie.Alias(); });
    return duplicates;
}

}  // namespace Tallow
