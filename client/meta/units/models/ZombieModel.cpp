#include "client/meta/units/models/ZombieModel.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Injector.h"
#include "client/meta/units/models/UnitStatModel.h"
#include "client/meta/units/zombies/ZombieInfo.h"
#include "combat/schemas/shared/ZombiePool.proto.h"

namespace Tallow {

ZombiePoolDefinitionModel::ZombiePoolDefinitionModel(std::string_view name, const std::string& poolAlias)
    : TallowModelBase(name) {
    const std::string locId = UnitInfoUtils::LocIdOf("ZOMBIE_POOL_", poolAlias);
    AddModel(SimpleImageModel::Create("Icon", "atlas.ui_zombiePools.icon_pool_" + poolAlias));
    AddModel(StringModel::Create("Loc", locId, true));
    AddModel(StringModel::Create("Description", locId + "_DESC", true));
}

ZombieModel::ZombieModel(std::string_view name, ZombieInfo& info, int32_t level)
    : IUnitAnimationModel(name, UnitAnimationType::Walk) {
    SetValue(info, level);
}

void ZombieModel::SetValue(ZombieInfo& info, int32_t level) {
    // Update the stats first, so that the description contains the numbers for this level.
    UnitModelLists::UpdateStats(*_stats, info.UpdateLevelAndCalculateStats(level));
    UnitModelLists::UpdateThreatVectors(*_threatVectors, info, Larkhill::Service<GameDataModelProvider>());
    _unitId->SetValue(info.UnitId());
    _unitName->SetValue(info.GetLocalizedName());
    _nameTooltip->SetTitleLocId(info.NameLocId());
    _alias->SetValue(info.Alias());
    _description->SetValue(info.GetLocalizedDescription());
    _flavorText->SetValue(info.GetLocalizedFlavorText());
    _portrait->SetValue(info.Portrait());
    _additionalPools->SetValue(info.GetLocalizedAdditionalPools());
    _prefabName->SetValue(info.PrefabName());
    _unitDetailsPrefab->SetValue(info.UnitDetailsPrefab());
    _unlockLevel->SetValue(info.UnlockLevel);
    _isUnlocked->SetValue(info.IsUnlocked);
    _currentLevel->SetValue(level);
    _roleType->SetValue(info.RoleTypeLocId());
    _damageType->SetValue(info.DamageTypeId(), info.DamageTypeAlias());
    _isNew->SetValue(info.IsNewToPlayer);
    _score->SetValue(info.Score());
    _unitIntroText->SetValue(info.GetLocalizedUnitIntroText());
    _isMiniBoss->SetValue(info.IsMiniBoss());
    _familyPool = ReplaceModel(_familyPool,
                               NewModel<ZombiePoolDefinitionModel>("FamilyPool", info.FamilyPool().Alias()));
    OnPropertyChanged();
}

void ZombieModel::ResetUnit() {
    _unitId->SetValue(-1);
    _currentAnimation->Reset();
}

}  // namespace Tallow
