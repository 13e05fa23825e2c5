#include "client/combat/input/LoadoutInputStates.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/input/UnitMovementValidator.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/foundation/events/GameEventManager.h"

namespace Tallow {

namespace {

void ShowDamageTypeOfPacket(CombatSceneStateContext& context, int32_t loadoutIndex) {
    const UnitId unitId = context.GuiData->LoadoutGuiData.GetUnitId(loadoutIndex);
    if (unitId != UnitId::Invalid)
        context.DamageTypePreviewer->ShowPreview(context.DefinitionData.GetUnit(unitId).DamageTypeId());
}

}  // namespace

void SeedPacketInputRootState::InterpretSeedPacketInteraction(
    const GameEvents::Combat::SeedPacketClickedArgs& args, SeedPacketInputType inputType) {
    const int32_t selected = _context.GuiData->LoadoutGuiData.SelectedLoadoutIndex;
    if (selected == args.LoadoutIndex) {
        if (inputType != SeedPacketInputType::Tap) return;
        Deselect();
        _context.PlaySound(&CombatSoundIds::CancelSeedPacketSelection);
    } else if (_combatModel.IsSeedPacketPlantable(args.LoadoutIndex)) {
        _combatModel.SetSeedPacketSelected(selected, false);
        _combatModel.SetSeedPacketSelected(args.LoadoutIndex, true);
        _context.EventBus.Broadcast(GameEvents::Combat::SelectedLoadoutItemChanged, args.LoadoutIndex);
    } else {
        Deselect();
        // Show the tooltip, which says why the packet can't be planted.
        _combatModel.SetLoadoutItemSelected(args.LoadoutIndex);
    }
}

void SeedPacketInputRootState::TransitionToDefaultState() {
    if (_context.GuiData->LoadoutGuiData.SelectedLoadoutIndex >= 0) Deselect();
}

void SeedPacketInputRootState::Deselect() {
    _context.EventBus.Broadcast(GameEvents::Combat::SelectedLoadoutItemChanged, -1);
    _combatModel.SetAllSeedPacketsDeselected();
}

LoadoutUnitPressedInputState::LoadoutUnitPressedInputState(CombatSceneState& scene)
    : CombatInputState(scene, "LoadoutUnitPressedInputState") {
    HandleEvent(InputEvent::LoadoutItemDown, &LoadoutUnitPressedInputState::HandleDown);
}

void LoadoutUnitPressedInputState::HandleDown(int32_t loadoutIndex) {
    ShowDamageTypeOfPacket(_context, loadoutIndex);
}

LoadoutUnitSelectedInputState::LoadoutUnitSelectedInputState(CombatSceneState& scene)
    : CombatInputState(scene, "LoadoutUnitSelected") {
    HandleEvent(InputEvent::LoadoutItemSelected, &LoadoutUnitSelectedInputState::ToggleSelectedLoadoutItemId);
    HandleEvent(InputEvent::BoardTapped, &LoadoutUnitSelectedInputState::PlacePlantOnBoard);
    RegisterEvent<Vector3>(InputEvent::Dragged, [this](Vector3 screen) { _preview.Move(screen); });
}

void LoadoutUnitSelectedInputState::OnEnter() { _selectedIndex = -1; }

void LoadoutUnitSelectedInputState::OnExit() {
    _context.DamageTypePreviewer->HidePreview();
    _combatModel.SetLoadoutItemSelected(-1);
    _preview.OnExit();
    _context.Puppets->BossObstacles.HideRestrictedAreaIfNotOnTimer();
}

void LoadoutUnitSelectedInputState::ToggleSelectedLoadoutItemId(int32_t loadoutIndex) {
    _combatModel.SetLoadoutItemSelected(loadoutIndex);
    const UnitId unitId = _context.GuiData->LoadoutGuiData.GetUnitId(loadoutIndex);
    if (loadoutIndex == _selectedIndex || unitId == UnitId::Invalid) return NotifySelfComplete();

    _selectedIndex = loadoutIndex;
    ShowDamageTypeOfPacket(_context, loadoutIndex);
    _preview.SetSelectedUnit(unitId, loadoutIndex);
    _context.PlaySound(&CombatSoundIds::SelectSeedPacket);
}

void LoadoutUnitSelectedInputState::PlacePlantOnBoard(Vector3 world) {
    const UnitId unitId = _context.GuiData->LoadoutGuiData.GetUnitId(_selectedIndex);
    const UnitMovementInfo place = UnitMovementValidator::GetMovementErrors(_context, unitId, world);
    if (place.CanMove())
        _scene.CoreSim().PlaceLoadoutUnit(_selectedIndex, place.GridArea.PlacementCell());
    else
        _context.PlaySound(&CombatSoundIds::CancelSeedPacketSelection);
    if (place.IsRestricted) _context.Puppets->BossObstacles.ShowRestrictedAreaOnTimer();
    if (place.IsRestricted || place.IsOccupied) TellAbout(unitId, "COMBAT_CELL_TAKEN");
    NotifySelfComplete();
}

InstantUsePlantSelectedInputState::InstantUsePlantSelectedInputState(CombatSceneState& scene)
    : CombatInputState(scene, "InstantUsePlantSelected") {
    HandleEvent(InputEvent::LoadoutItemSelected, &InstantUsePlantSelectedInputState::ChangeSelectedItem);
    HandleEvent(InputEvent::BoardTapped, &InstantUsePlantSelectedInputState::PlacePlantOnBoard);
    RegisterEvent<Vector3>(InputEvent::Dragged, [this](Vector3 screen) { _preview.Move(screen); });
}

void InstantUsePlantSelectedInputState::OnEnter() { _action.Begin(); }

void InstantUsePlantSelectedInputState::OnExit() {
    _selectedUnitId = UnitId::Invalid;
    _action.End(&CombatSoundIds::CancelInstantUsePlant);
    _preview.OnExit();
    _combatModel.DeactivateInstantUsePlantInputMode();
}

void InstantUsePlantSelectedInputState::ChangeSelectedItem(int32_t slot) {
    const UnitId unitId = _context.GuiData->InstantUseGuiData.GetUnitIdAtIndex(slot);
    if (unitId == _selectedUnitId) return NotifySelfComplete();
    _selectedUnitId = unitId;
    _context.PlaySound(&CombatSoundIds::ActivateInstantUsePlant);
    _combatModel.SetInstantUsePlantSelected(unitId);
    _preview.SetSelectedInstantUsePlant(unitId);
}

void InstantUsePlantSelectedInputState::PlacePlantOnBoard(Vector3 world) {
    const UnitMovementInfo place = UnitMovementValidator::GetMovementErrors(_context, _selectedUnitId, world);
    if (place.CanPlaceBoost()) {
        _action.SetTookAction();
        _scene.CoreSim().PlaceInstantUsePlant(_selectedUnitId, place.GridArea.PlacementCell());
        if (_action.Refusal() == Sim::TallowSimErrorCode::UnitOnCooldown)
            TellAbout(_selectedUnitId, "COMBAT_RECHARGING");
    }
    NotifySelfComplete();
}

}  // namespace Tallow
