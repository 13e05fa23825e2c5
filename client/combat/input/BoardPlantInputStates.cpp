#include "client/combat/input/BoardPlantInputStates.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "sim/core/economy/PlantReclaimer.h"

namespace Tallow {

MovePlantWaitingForInputState::MovePlantWaitingForInputState(CombatSceneState& scene, AbstractState& parent)
    : CombatInputState(scene, "MovePlantWaitingForInputState"), _parent(parent) {
    RegisterEvent<Vector3>(InputEvent::BoardTapped, [this](Vector3 world) {
        PassOn(Transition::PlantOnBoardSelectedWithTap, InputEvent::BoardTapped, world);
    });
    RegisterEvent<Vector3>(InputEvent::BoardDragBegin, [this](Vector3 world) {
        PassOn(Transition::PlantOnBoardSelectedWithDrag, InputEvent::BoardDragBegin, world);
    });
}

void MovePlantWaitingForInputState::PassOn(Transition transition, InputEvent event, Vector3 world) {
    if (PlantAt(AimAtPlant(world))) {
        _parent.TriggerTransition(transition);
        _parent.TriggerEventOnChildren(event, world);
    } else {
        _context.PlaySound(&CombatSoundIds::CancelMove);
        NotifySelfComplete();
    }
}

PlantOnBoardSelectedState::PlantOnBoardSelectedState(CombatSceneState& scene, std::string_view name)
    : CombatInputState(scene, name) {
    HandleEvent(InputEvent::Dragged, &PlantOnBoardSelectedState::PreviewMove);
    Subscribe<&PlantOnBoardSelectedState::NotifySelfComplete>(_mover.OnUnitDied, this);
}

void PlantOnBoardSelectedState::OnEnter() {
    _combatModel.SetHasStartedMovingPlant();
    _mover.Enter();
}

void PlantOnBoardSelectedState::OnExit() { _mover.Exit(); }

void PlantOnBoardSelectedState::Select(Vector3 world) {
    world = AimAtPlant(world);
    UnitPuppet* plant = PlantAt(world);
    if (!plant) return;
    _mover.SelectUnit(*plant);
    _combatModel.SetPlantOnBoardSelected(SelectionAt(world));
}

void PlantOnBoardSelectedState::Drop(Vector3 world) {
    const UnitPuppet* plant = PlantAt(world);
    if (plant && plant != _mover.SelectedUnit())
        _mover.SwapPlants(*plant);
    else
        _mover.MovePlant(world);
    NotifySelfComplete();
}

PlantOnBoardSelectedWithTapInputState::PlantOnBoardSelectedWithTapInputState(CombatSceneState& scene)
    : PlantOnBoardSelectedState(scene, "PlantOnBoardSelectedWithTap") {
    HandleEvent(InputEvent::BoardTapped, &PlantOnBoardSelectedWithTapInputState::HandleBoardTapped);
}

void PlantOnBoardSelectedWithTapInputState::HandleBoardTapped(Vector3 world) {
    const Vector3 aimed = AimAtPlant(world);
    const UnitPuppet* plant = PlantAt(aimed);
    if (plant && !_mover.SelectedUnit()) return Select(world);
    // A tap on the selected plant's sprites leaves the plant where it is. Ignore the sprites of a lifted
    // plant, because they are under every tap.
    const bool staysThere = plant == _mover.SelectedUnit() && !_mover.IsLifted();
    Drop(staysThere ? aimed : world);
}

PlantOnBoardSelectedWithDragInputState::PlantOnBoardSelectedWithDragInputState(CombatSceneState& scene)
    : PlantOnBoardSelectedState(scene, "PlantOnBoardSelectedWithDrag") {
    HandleEvent(InputEvent::BoardDragBegin, &PlantOnBoardSelectedWithDragInputState::Select);
}

void PlantOnBoardSelectedWithDragInputState::OnEnter() {
    PlantOnBoardSelectedState::OnEnter();
    Subscribe<&PlantOnBoardSelectedWithDragInputState::HandleDragEnd>(&_context.EventBus,
                                                                      GameEvents::Combat::BoardDragEnd, this);
}

void PlantOnBoardSelectedWithDragInputState::HandleDragEnd(Vector3 screen) {
    if (IsActive()) Drop(PlaceTouched(screen));
}

MovePlantInputState::MovePlantInputState(CombatSceneState& scene) : CombatInputState(scene, "MovePlant") {
    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, AddChild(_waiting));
    RegisterTransitionFromChildToChild(Transition::PlantOnBoardSelectedWithTap, _waiting,
                                       AddChild(_selectedWithTap));
    RegisterTransitionFromChildToChild(Transition::PlantOnBoardSelectedWithDrag, _waiting,
                                       AddChild(_selectedWithDrag));
    for (AbstractState* child : Children())
        Subscribe<&MovePlantInputState::OnChildCompleted>(child->OnCompletedEvent, this);
}

void MovePlantInputState::OnEnter() {
    _tookAction = false;
    _combatModel.ActivateMovePlantInputMode();
}

void MovePlantInputState::OnExit() {
    if (!_tookAction) _context.PlaySound(&CombatSoundIds::CancelMove);
    _combatModel.DeactivateMovePlantInputMode();
}

void MovePlantInputState::OnChildCompleted() {
    _tookAction = true;  // OnExit must play no sound, because the child has played its own
    NotifySelfComplete();
}

ReclaimPlantInputState::ReclaimPlantInputState(CombatSceneState& scene)
    : CombatInputState(scene, "ReclaimPlant") {
    HandleEvent(InputEvent::BoardTapped, &ReclaimPlantInputState::HandleBoardTapped);
    HandleEvent(InputEvent::Dragged, &ReclaimPlantInputState::ShowDrag);
}

void ReclaimPlantInputState::OnEnter() {
    _action.Begin();
    _combatModel.ActivateReclaimPlantInputMode();
    _context.PlaySound(&CombatSoundIds::ActivateReclaim);
}

void ReclaimPlantInputState::OnExit() {
    _action.End(&CombatSoundIds::CancelReclaim);
    _combatModel.DeactivateReclaimPlantInputMode();
    _context.BoardView.ClearHighlights();
}

void ReclaimPlantInputState::ShowDrag(Vector3 screen) {
    const Vector3 world = AimAtPlant(ToWorld(screen));
    UpdateHoverData(world);
    _combatModel.SetReclaimUnitDragPosition(screen);
    _context.BoardView.HighlightPosition(world);
}

void ReclaimPlantInputState::UpdateHoverData(Vector3 world) {
    _combatModel.ClearReclaimUnitHoverData();
    const UnitPuppet* plant = PlantAt(world);
    if (!plant) return;
    const CombatDefinitionData& definition = _context.DefinitionData;
    const auto refund = Sim::PlantReclaimUtils::CalculateCostToReturn(
        definition.GetUnit(plant->UnitId), definition.InitState().Shovel().Config(),
        definition.GameDefinition->Resources().SunGenerationAmount());
    if (refund.Whole != 0 || refund.Remainder != 0)
        _combatModel.SetReclaimUnitHoverData(ToScreen(plant->UnitAvatar().GetPosition()), refund.Whole,
                                             refund.Remainder);
}

void ReclaimPlantInputState::HandleBoardTapped(Vector3 world) {
    world = AimAtPlant(world);
    const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(world);
    const UnitPuppet* plant = PlantAt(world);
    if (plant && UnitMovementValidator::IsGridAreaAllowedByTutorialSystem(
                     {cell.Column, cell.Column, cell.Row, cell.Row})) {
        _action.SetTookAction();
        _scene.CoreSim().ReclaimPlant(plant->InstanceId);
        if (_action.Refusal() == Sim::TallowSimErrorCode::ShovelOnCooldown)
            _combatModel.SetToolNote("GENERIC_SHOVEL", "COMBAT_RECHARGING");
    }
    NotifySelfComplete();
}

}  // namespace Tallow
