#include "client/combat/input/PlantPuppetMover.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

PlantPuppetMover::PlantPuppetMover(CombatSceneState& scene)
    : _scene(scene),
      _context(scene.Context()),
      _occupancy(_context.DefinitionData.UnitDatabase),
      _targetPattern(*_context.TargetPatternViewer, _context.InclineMap) {}

void PlantPuppetMover::Enter() {
    _context.PlaySound(&CombatSoundIds::SelectPlantOnBoard);
    _plantWasMoved = false;
    _swappedPlant = UnitId::Invalid;
    _action.Begin();

    Sim::IMessageListener& messages = _scene.CoreSim().GetCoreSimMessageListener();
    messages.Subscribe<&PlantPuppetMover::OnDied>(*this);
    messages.Subscribe<&PlantPuppetMover::OnRemoved>(*this);
}

void PlantPuppetMover::Exit() {
    Sim::IMessageListener& messages = _scene.CoreSim().GetCoreSimMessageListener();
    messages.Unsubscribe<&PlantPuppetMover::OnDied>(*this);
    messages.Unsubscribe<&PlantPuppetMover::OnRemoved>(*this);

    _context.PlaySound(_action.End() ? &CombatSoundIds::MoveUnit : &CombatSoundIds::CancelMove);
    if (_plantWasMoved && _selected) _context.CombatModel.SetPlantMoved(_selected->UnitId);
    if (_swappedPlant != UnitId::Invalid) _context.CombatModel.SetPlantMoved(_swappedPlant);
    PutBack();
    ResetUiVisuals();
    ClearSelection();
}

void PlantPuppetMover::SelectUnit(UnitPuppet& puppet) {
    ClearSelection();
    _selected = &puppet;
    _initialPosition = puppet.UnitAvatar().GetPosition();
    _context.Puppets->OccupiedCells().CopyExcluding(_occupancy, &puppet);

    const Vector3 position = puppet.UnitAvatar().GetPositionForMoveUI();
    _targetPattern.SetPattern(puppet.UnitAvatar(), _context.DefinitionData.GetUnit(puppet.UnitId));
    ShowUiVisuals(position, UnitMovementValidator::GetGridArea(_context, puppet.UnitId, position));
}

UnitMovementInfo PlantPuppetMover::GetMovementErrors(Vector3 world) const {
    return UnitMovementValidator::GetMovementErrors(_context, _selected->UnitId, world, &_occupancy);
}

void PlantPuppetMover::PreviewMove(Vector3 world) {
    if (!_selected) return;
    _isLifted = true;
    _selected->MoveTo(world + _context.PresentationConfig.DraggedPuppetOffset);
    const UnitMovementInfo place = GetMovementErrors(world);
    _context.Puppets->BossObstacles.ShowRestrictedArea(place.IsRestricted);
    // Show occupied cells, too, because dropping the plant there swaps the two plants.
    if (place.CanPlaceBoost() && !place.IsRestricted)
        ShowUiVisuals(world, place.GridArea);
    else
        ResetUiVisuals();
}

void PlantPuppetMover::MovePlant(Vector3 world) {
    if (!_selected) return;
    PutBack();
    const UnitMovementInfo place = GetMovementErrors(world);
    const GridCell from =
        GetMovementErrors(_selected->UnitAvatar().GetPositionForMoveUI()).GridArea.PlacementCell();
    _plantWasMoved = place.CanMove() && place.GridArea.PlacementCell() != from;
    if (place.IsRestricted) _context.Puppets->BossObstacles.ShowRestrictedAreaOnTimer();
    if (!_plantWasMoved) return;
    _action.SetTookAction();
    _scene.CoreSim().MovePlant(_selected->InstanceId, place.GridArea.PlacementCell());
}

void PlantPuppetMover::SwapPlants(const UnitPuppet& target) {
    PutBack();
    _plantWasMoved = _selected && _selected != &target;
    if (!_plantWasMoved) return;
    _swappedPlant = target.UnitId;
    _action.SetTookAction();
    _scene.CoreSim().SwapPlants(_selected->InstanceId, target.InstanceId);
}

// Moves a dragged plant back to where the drag began. Only the simulation can move it to another cell.
void PlantPuppetMover::PutBack() {
    if (std::exchange(_isLifted, false) && _selected) _selected->MoveTo(_initialPosition);
}

void PlantPuppetMover::ShowUiVisuals(Vector3 world, const GridArea& area) {
    _context.BoardView.HighlightArea(area);
    _targetPattern.MoveTo(world);
    if (!_moveUiView) _moveUiView = _context.ObjectManager.Create("prefab.sharedCombat.MoveUiView");
    _moveUiView->SetPosition(area.MidPoint());
}

void PlantPuppetMover::ResetUiVisuals() {
    _context.BoardView.ClearHighlights();
    if (SceneObject* marker = std::exchange(_moveUiView, nullptr)) _context.ObjectManager.Destroy(*marker);
    _targetPattern.Hide();
}

void PlantPuppetMover::ClearSelection() {
    _selected = nullptr;
    _targetPattern.Clear();
    _context.Puppets->BossObstacles.HideRestrictedAreaIfNotOnTimer();
}

void PlantPuppetMover::OnUnitGone(InstanceId id) {
    if (!_selected || id != _selected->InstanceId) return;
    TallowLog::Error(LogCategory::Gameplay,
                     "Unit " + _selected->Alias + " died while moving it around. Someone's cheating");
    ClearSelection();
    OnUnitDied();
}

}  // namespace Tallow
