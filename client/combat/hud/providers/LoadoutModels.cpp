#include "client/combat/hud/providers/LoadoutModels.h"

#include "client/meta/units/info/IUnitInfo.h"
#include "client/meta/units/SimplePlantModel.h"
#include "client/ui/binders/ImageModels.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/math/Scalar.h"

namespace Tallow {

LoadoutUnitModel::LoadoutUnitModel(const UnitDefinition& plant, int32_t loadoutIndex)
    : Plant(plant), LoadoutIndex(loadoutIndex) {
    using State = CombatSeedPacketVisualSuperchargedState;
    AddModel(IntModel::Create("LoadoutIndex", loadoutIndex));
    AddModel(NewModel<SimplePlantModel>("PlantModel", plant));
    _cooldownModel = AddModel(FloatModel::Create("CooldownPercentage"));
    _isOffCooldown = AddModel(BoolModel::Create("IsOffCooldown", true));
    _hasEnoughSunToPlay = AddModel(BoolModel::Create("HasEnoughSunToPlay"));
    _isSelected = AddModel(BoolModel::Create("IsSelected"));
    _visualSuperchargedStateModel =
        AddModel(EnumModel<State>::Create("VisualSuperchargedState", State::None));
}

void LoadoutUnitModel::SetCooldown(float percent) {
    if (_isCooldownDisabled) return;
    _cooldownModel->SetValue(percent);
    _isOffCooldown->SetValue(Engine::Approximately(percent, 0));
}

void LoadoutUnitModel::SetCooldownDisabled(bool isDisabled) {
    if (isDisabled) SetCooldown(0);
    _isCooldownDisabled = isDisabled;
}

void LoadoutUnitModel::SetTotalSunCount(int32_t sun) {
    _hasEnoughSunToPlay->SetValue(int64_t{sun} >= int64_t{Plant.UnitProperties().Plant().SunCost()});
}

void LoadoutUnitModel::SetSupercharged(bool byPlantFood, bool byTaco) {
    using enum CombatSeedPacketVisualSuperchargedState;
    const auto state = byTaco ? (byPlantFood ? Both : Taco) : (byPlantFood ? PlantFood : None);
    // EnumModel reports a change even for the same value, and cooldowns call this in every tick.
    if (state != _visualSuperchargedStateModel->Get()) _visualSuperchargedStateModel->SetValue(state);
}

InstantUsePlantModel::InstantUsePlantModel(int32_t unitId, const std::string& alias) : UnitId(unitId) {
    AddModel(IntModel::Create("UnitId", unitId));
    AddModel(SimpleImageModel::Create("Portrait", "atlas.portraits." + alias));
    AddModel(StringModel::Create("Name", UnitInfoUtils::GetUnitNameLocId(alias)));
    AddModel(StringModel::Create("Effect", UnitInfoUtils::LocIdOf("UNIT_TOOLTIP_", alias)));
    _cooldown = AddModel(FloatModel::Create("CooldownPercentage"));
    _isOffCooldown = AddModel(BoolModel::Create("IsOffCooldown"));
    _numCharges = AddModel(IntModel::Create("NumCharges"));
    _hasCharges = AddModel(BoolModel::Create("HasCharges"));
    _isSelected = AddModel(BoolModel::Create("IsSelected"));
    _hasFreeCharges = AddModel(BoolModel::Create("HasFreeCharges"));
}

void InstantUsePlantModel::SetCooldown(float percent) {
    _cooldown->SetValue(percent);
    _isOffCooldown->SetValue(Engine::Approximately(percent, 0));
}

void InstantUsePlantModel::SetChargeCount(int32_t count, bool hasFreeCharges) {
    _numCharges->SetValue(count);
    _hasCharges->SetValue(count > 0);
    _hasFreeCharges->SetValue(hasFreeCharges);
}

}  // namespace Tallow
