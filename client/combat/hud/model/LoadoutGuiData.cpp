#include "client/combat/hud/model/LoadoutGuiData.h"

#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/math/Scalar.h"
#include "sim/core/units/UnitDatabase.h"

namespace Tallow {

void LoadoutGuiData::Initialize(const PlantLoadoutData& loadout, const Sim::UnitDatabase& unitDatabase) {
    _loadoutUnits.clear();
    for (const UnitInstance& plant : loadout.PlantLoadout()) {
        const UnitDefinition& unit = unitDatabase.GetUnitDefinition(plant.UnitId());
        _loadoutUnits.push_back({.UnitId = plant.UnitId(),
                                 .SunCost = static_cast<uint32_t>(unit.UnitProperties().Plant().SunCost()),
                                 .IsPlantable = true});
    }
    SelectedLoadoutIndex = InvalidLoadoutIndex;
}

const LoadoutGuiData::LoadoutUnitGuiData* LoadoutGuiData::TryGetLoadoutUnit(int32_t index) const {
    return index >= 0 && index < std::ssize(_loadoutUnits) ? &_loadoutUnits[index] : nullptr;
}

LoadoutGuiData::LoadoutUnitGuiData LoadoutGuiData::At(int32_t index) const {
    const LoadoutUnitGuiData* unit = TryGetLoadoutUnit(index);
    return unit ? *unit : LoadoutUnitGuiData{};
}

void LoadoutGuiData::SetCooldownPercent(int32_t index, float cooldownPercent) {
    if (TryGetLoadoutUnit(index)) _loadoutUnits[index].CooldownPercent = cooldownPercent;
}

void LoadoutGuiData::SetSelected(int32_t index, bool isSelected) {
    if (!TryGetLoadoutUnit(index)) return;
    _loadoutUnits[index].IsSelected = isSelected;
    SelectedLoadoutIndex = index;
}

void LoadoutGuiData::SetAllDeselected() {
    for (LoadoutUnitGuiData& unit : _loadoutUnits)
        unit.IsSelected = false;
    SelectedLoadoutIndex = InvalidLoadoutIndex;
}

void LoadoutGuiData::SetSupercharge(UnitId unitId, bool isSuperCharged) {
    for (LoadoutUnitGuiData& unit : _loadoutUnits)
        if (unit.UnitId == unitId) unit.IsSupercharged = isSuperCharged;
}

void LoadoutGuiData::SetTacoCharge(UnitId unitId, bool isCharged) {
    for (LoadoutUnitGuiData& unit : _loadoutUnits)
        if (unit.UnitId == unitId) unit.IsTacoCharged = isCharged;
}

bool LoadoutGuiData::UpdateLoadoutsAndCheckIfAnUnitBecamePlantable() {
    bool becamePlantable = false;
    for (LoadoutUnitGuiData& unit : _loadoutUnits) {
        bool isPlantable = HasEnoughSun(unit) && IsOffCooldown(unit);
        becamePlantable |= isPlantable && !unit.IsPlantable;
        unit.IsPlantable = isPlantable;
    }
    return becamePlantable;
}

bool LoadoutGuiData::HasEnoughSun(const LoadoutUnitGuiData& unit) const {
    return _sunData.IsSunUnlimited || int64_t{_sunData.SunCount} >= int64_t{unit.SunCost};
}

bool LoadoutGuiData::IsOffCooldown(const LoadoutUnitGuiData& unit) const {
    return AreCooldownsDisabled || Engine::Approximately(unit.CooldownPercent, 0);
}

void InstantUseLoadoutGuiData::Initialize(const InstantUsePlantLoadoutData& loadout) {
    _loadout.clear();
    _loadoutUnitIds.clear();
    for (const LoadoutPlantData& boost : loadout.Plants()) {
        _loadout[boost.UnitId()] = {.PremiumCharges = boost.Uses()};
        _loadoutUnitIds.push_back(boost.UnitId());
    }
}

InstantUseLoadoutGuiData::InstantUseLoadoutUnitGuiData InstantUseLoadoutGuiData::Of(int32_t unitId) const {
    return _loadout.contains(unitId) ? _loadout.at(unitId) : InstantUseLoadoutUnitGuiData{};
}

int32_t InstantUseLoadoutGuiData::GetUnitIdAtIndex(int32_t index) const {
    return index >= 0 && index < std::ssize(_loadoutUnitIds) ? _loadoutUnitIds[index] : -1;
}

int32_t InstantUseLoadoutGuiData::GetCharges(int32_t unitId) const {
    return AreChargesUnlimited ? kUnlimitedChargesShown : Of(unitId).FreeCharges + Of(unitId).PremiumCharges;
}

int32_t InstantUseLoadoutGuiData::GetFreeCharges(int32_t unitId) const {
    return AreChargesUnlimited ? kUnlimitedChargesShown : Of(unitId).FreeCharges;
}

float InstantUseLoadoutGuiData::GetCooldownPercent(int32_t unitId) const {
    return AreChargesUnlimited ? 0 : Of(unitId).CooldownPercent;
}

void InstantUseLoadoutGuiData::SetPremiumCharges(int32_t unitId, int32_t charges) {
    if (_loadout.contains(unitId)) _loadout[unitId].PremiumCharges = charges;
}

void InstantUseLoadoutGuiData::SetFreeCharges(int32_t unitId, int32_t charges) {
    if (_loadout.contains(unitId)) _loadout[unitId].FreeCharges = charges;
}

void InstantUseLoadoutGuiData::SetCooldownPercent(int32_t unitId, float percent) {
    if (_loadout.contains(unitId)) _loadout[unitId].CooldownPercent = percent;
}

}  // namespace Tallow
