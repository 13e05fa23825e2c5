#include "client/combat/input/CombatInputState.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/meta/units/info/IUnitInfo.h"

namespace Tallow {

CombatInputState::Tool CombatInputState::Holds() const {
    const auto* child = dynamic_cast<const CombatInputState*>(ActiveChild());
    return child ? child->Holds() : Tool::None;
}

Vector3 CombatInputState::ToWorld(Vector3 screen) const {
    return _context.CameraUtils.ScreenToWorldPosition(screen);
}

// During a pause, every touch counts as a touch beside the lawn, even if it began before the pause.
Vector3 CombatInputState::PlaceTouched(Vector3 screen) const {
    constexpr Vector3 kBesideTheLawn{-100, 0, 0};
    return _context.GuiData->CombatStateGuiData.IsGamePaused ? kBesideTheLawn : ToWorld(screen);
}

Vector3 CombatInputState::ToScreen(Vector3 world) const {
    return _context.CameraUtils.WorldToScreenPosition(world);
}

Vector3 CombatInputState::AimAtPlant(Vector3 world) const {
    return _context.Puppets->FindPlaceOfSeenPlant(world);
}

UnitPuppet* CombatInputState::PlantAt(Vector3 world) const { return _context.Puppets->GetPlantOnCell(world); }

CombatUnitSelectionData CombatInputState::SelectionAt(Vector3 world) const {
    const UnitPuppet* plant = PlantAt(world);
    if (!plant) return {};
    return {plant->UnitId, plant->Alias, plant->Progression, plant->DamageTypeAlias};
}

void CombatInputState::TellAbout(int32_t unitId, const std::string& noteLocKey, bool stays) const {
    const std::string& alias = _context.DefinitionData.GetUnit(unitId).Alias();
    _combatModel.SetToolNote(UnitInfoUtils::GetUnitNameLocId(alias), noteLocKey, stays);
}

void CombatInputActionAudioTracker::Begin() {
    _tookAction = false;
    _combatScene.CoreSim().GetCoreSimMessageListener().Subscribe<&CombatInputActionAudioTracker::OnSimError>(
        *this);
}

void CombatInputActionAudioTracker::SetTookAction() {
    _tookAction = true;
    _refusal = Sim::TallowSimErrorCode::None;
}

void CombatInputActionAudioTracker::OnSimError(const Sim::SimErrorEventArgs& error) {
    _tookAction = false;
    _refusal = error.ErrorCode;
}

bool CombatInputActionAudioTracker::End() {
    _combatScene.CoreSim()
        .GetCoreSimMessageListener()
        .Unsubscribe<&CombatInputActionAudioTracker::OnSimError>(*this);
    return _tookAction;
}

void CombatInputActionAudioTracker::End(TallowAudioEvent CombatSoundIds::* cancelSound) {
    if (!End()) _combatScene.Context().PlaySound(cancelSound);
}

}  // namespace Tallow
