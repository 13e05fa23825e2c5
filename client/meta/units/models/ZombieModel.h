#pragma once

#include "client/meta/units/showcase/UnitAnimationModel.h"
#include "client/meta/units/traits/DamageTypeModel.h"
#include "client/meta/units/traits/ThreatVectors.h"
#include "client/ui/tooltips/TooltipContentModel.h"

namespace Tallow {

class ZombieInfo;

// The model of a pool of zombies: "Icon", "Loc" and "Description".
class ZombiePoolDefinitionModel final : public TallowModelBase {
  public:
    ZombiePoolDefinitionModel(std::string_view name, const std::string& poolAlias);
};

// The model of a zombie. The constructor and SetValue also set the level of `info`.
class ZombieModel final : public IUnitAnimationModel {
  public:
    ZombieModel(std::string_view name, ZombieInfo& info, int32_t level);

    void SetValue(ZombieInfo& info, int32_t level);
    void ResetUnit();  // removes the unit's puppet from the screen

    int32_t UnitId() const { return _unitId->AsInt(); }
    int32_t CurrentLevel() const { return _currentLevel->AsInt(); }
    bool IsNew() const { return _isNew->AsBool(); }
    int32_t Score() const { return _score->AsInt(); }
    int32_t DamageTypeId() const { return _damageType->Id(); }

  private:
    ModelRef<IntModel> _unitId = AddModel(IntModel::Create("UnitId"));
    ModelRef<StringModel> _unitName = AddModel(StringModel::Create("Name"));
    ModelRef<TooltipContentModel> _nameTooltip =
        AddModel(NewModel<TooltipContentModel>("NameTooltip", "", ""));
    ModelRef<StringModel> _alias = AddModel(StringModel::Create("Alias"));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("Description"));
    ModelRef<StringModel> _flavorText = AddModel(StringModel::Create("FlavorText"));
    ModelRef<SimpleImageModel> _portrait = AddModel(SimpleImageModel::Create("Portrait"));
    ModelRef<StringModel> _additionalPools = AddModel(StringModel::Create("AdditionalPools"));
    ModelRef<StringModel> _prefabName = AddModel(StringModel::Create("PrefabName"));
    ModelRef<StringModel> _unitDetailsPrefab = AddModel(StringModel::Create("UnitDetailsPrefab"));
    ModelRef<ListModelCollection> _stats = AddModel(ListModelCollection::Create("Stats"));
    ModelRef<IntModel> _unlockLevel = AddModel(IntModel::Create("UnlockLevel"));
    ModelRef<BoolModel> _isUnlocked = AddModel(BoolModel::Create("IsUnlocked"));
    ModelRef<IntModel> _currentLevel = AddModel(IntModel::Create("CurrentLevel"));
    ModelRef<ThreatVectorCollectionModel> _threatVectors =
        AddModel(NewModel<ThreatVectorCollectionModel>("ThreatVectors"));
    ModelRef<StringModel> _roleType = AddModel(StringModel::Create("RoleType", "", true));
    ModelRef<DamageTypeModel> _damageType = AddModel(NewModel<DamageTypeModel>("DamageType"));
    ModelRef<BoolModel> _isNew = AddModel(BoolModel::Create("IsNew"));
    ModelRef<IntModel> _score = AddModel(IntModel::Create("Score"));
    ModelRef<StringModel> _unitIntroText = AddModel(StringModel::Create("UnitIntroText"));
    ModelRef<BoolModel> _isMiniBoss = AddModel(BoolModel::Create("IsMiniBoss"));
    ModelRef<ZombiePoolDefinitionModel> _familyPool;
};

// Names the block of the town that is presented to the player now, and the block that was presented before.
class ShowcaseModel final : public TallowModelBase {
  public:
    using TallowModelBase::TallowModelBase;

    const std::string& ShowcaseBlock() const { return _showcaseBlock->Value(); }
    const std::string& LastKnownBlock() const { return _lastKnownBlock->Value(); }
    void SetShowcaseBlock(std::string_view block) { Store(*_showcaseBlock, block); }
    void SetLastKnownBlock(std::string_view block) { Store(*_lastKnownBlock, block); }

  private:
    void Store(StringModel& child, std::string_view block) {
        child.SetValue(block);
        OnPropertyChanged(child.Name());
    }

    ModelRef<StringModel> _showcaseBlock = AddModel(StringModel::Create("ShowcaseBlock"));
    ModelRef<StringModel> _lastKnownBlock = AddModel(StringModel::Create("LastKnownBlock"));
};

}  // namespace Tallow
