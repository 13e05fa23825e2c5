#pragma once

#include "client/combat/skirmish/SkirmishInfo.h"
#include "client/meta/units/models/ZombieModel.h"
#include "client/ui/models/ProxyModel.h"

namespace Tallow {

struct SkirmishPreviewConfig {
    std::string TileId;
};

struct SkirmishProgressInfo {
    std::string InstanceId;
    int32_t StagesCompleted = 0;
};

// The common base of two models of a skirmish: the one on its tile, and the one in the street. The child
// "BossZombie" doesn't exist until a boss is shown.
class SkirmishModelBase : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

  protected:
    // Shows this skirmish. Returns the model of its boss, or null if it has no boss.
    ZombieModel* Show(const SkirmishInfo& skirmish, int32_t stage, ZombieInfo* boss);

  private:
    ModelRef<IntModel> _zombieLevel = AddModel(IntModel::Create("ZombieLevel"));
    ModelRef<IntModel> _zombiePower = AddModel(IntModel::Create("ZombiePower"));
    ModelRef<BoolModel> _isInProgress = AddModel(BoolModel::Create("IsInProgress"));
    ModelRef<IntModel> _currentStage = AddModel(IntModel::Create("CurrentStage"));
    ModelRef<BoolModel> _isBossBattle = AddModel(BoolModel::Create("IsBossBattle"));
    ModelRef<BoolModel> _isWeeklyBossBattle = AddModel(BoolModel::Create("IsWeeklyBossBattle"));
    ModelRef<BoolModel> _isMiniBossBattle = AddModel(BoolModel::Create("IsMiniBossBattle"));
    ModelRef<ZombieModel> _boss;
};

class SkirmishModel final : public SkirmishModelBase {
  public:
    using SkirmishModelBase::SkirmishModelBase;
    void SetValue(const SkirmishInfo& skirmish, ZombieInfo* boss);

  private:
    ModelRef<StringModel> _instanceId = AddModel(StringModel::Create("InstanceId"));
    ModelRef<StringModel> _tileId = AddModel(StringModel::Create("TileId"));
    ModelRef<BoolModel> _isOnTheRoad = AddModel(BoolModel::Create("IsOnTheRoad"));
    ModelRef<BoolModel> _isBasic = AddModel(BoolModel::Create("IsBasicSkirmish"));
};

class StreetViewBattleModel final : public SkirmishModelBase {
  public:
    using SkirmishModelBase::SkirmishModelBase;
    void SetValue(const SkirmishInfo& skirmish, ZombieInfo* boss);

  private:
    ModelRef<BoolModel> _isBasic = AddModel(BoolModel::Create("IsBasicBattle"));
};

// A position in the street where a skirmish may wait.
class StreetViewZombieSpawnPointModel final : public TallowModelBase {
  public:
    StreetViewZombieSpawnPointModel(int32_t slot, const Tallow::SkirmishInfo* skirmish, ZombieInfo* boss);

    void SetValue(const Tallow::SkirmishInfo* skirmish, ZombieInfo* boss);
    const std::optional<Tallow::SkirmishInfo>& SkirmishInfo() const { return _skirmishInfo; }

    const int32_t SpawnPointSlot;

  private:
    std::optional<Tallow::SkirmishInfo> _skirmishInfo;
    ModelRef<BoolModel> _hasSkirmish = AddModel(BoolModel::Create("HasSkirmish"));
    ModelRef<ProxyModel> _skirmish = AddModel(ProxyModel::Create("Skirmish"));
    ModelRef<StreetViewBattleModel> _battle;
};

}  // namespace Tallow
