#include "client/meta/progression/town/SkirmishModels.h"

#include "client/meta/units/zombies/ZombieInfo.h"

namespace Tallow {

ZombieModel* SkirmishModelBase::Show(const SkirmishInfo& skirmish, int32_t stage, ZombieInfo* boss) {
    _zombieLevel->SetValue(skirmish.ZombieLevel);
    _zombiePower->SetValue(std::max(skirmish.PlayerFacingDifficultyValue, 0));
    _isInProgress->SetValue(skirmish.IsInProgress);
    _currentStage->SetValue(stage);
    _isBossBattle->SetValue(skirmish.IsBossBattle());
    _isWeeklyBossBattle->SetValue(skirmish.IsWeeklyBossBattle);
    _isMiniBossBattle->SetValue(skirmish.IsMiniBossBattle);

    if (!boss || !skirmish.IsBossBattle()) return nullptr;
    if (!_boss)
        _boss = AddModel(NewModel<ZombieModel>("BossZombie", *boss, skirmish.ZombieLevel));
    else if (_boss->UnitId() != boss->UnitId())
        _boss->SetValue(*boss, skirmish.ZombieLevel);
    return _boss;
}

void SkirmishModel::SetValue(const SkirmishInfo& skirmish, ZombieInfo* boss) {
    _instanceId->SetValue(skirmish.InstanceId);
    _tileId->SetValue(skirmish.TileId);
    _isOnTheRoad->SetValue(skirmish.IsOnTheRoad);
    _isBasic->SetValue(!skirmish.IsBossBattle());
    Show(skirmish, skirmish.StagesComplete + 1, boss);
}

void StreetViewBattleModel::SetValue(const SkirmishInfo& skirmish, ZombieInfo* boss) {
    _isBasic->SetValue(!skirmish.IsBossBattle());
    if (ZombieModel* shown = Show(skirmish, skirmish.CurrentStage, boss))
        shown->SetAnimation(UnitAnimationType::Idle);
}

StreetViewZombieSpawnPointModel::StreetViewZombieSpawnPointModel(int32_t slot,
                                                                 const Tallow::SkirmishInfo* skirmish,
                                                                 ZombieInfo* boss)
    : SpawnPointSlot(slot), _battle(AddModel(NewModel<StreetViewBattleModel>())) {
    AddModel(IntModel::Create("SpawnPointSlot", slot));
    SetValue(skirmish, boss);
}

void StreetViewZombieSpawnPointModel::SetValue(const Tallow::SkirmishInfo* skirmish, ZombieInfo* boss) {
    _skirmishInfo = skirmish ? std::optional(*skirmish) : std::nullopt;
    _hasSkirmish->SetValue(skirmish);
    if (skirmish) _battle->SetValue(*skirmish, boss);
    _skirmish->SetReferencedModel(skirmish ? &*_battle : nullptr);
}

}  // namespace Tallow
