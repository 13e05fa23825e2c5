#include "client/combat/input/PreviewUnitStateBehaviour.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/input/UnitMovementValidator.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/avatars/PuppetAvatarContext.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"

namespace Tallow {

PreviewUnitStateBehaviour::PreviewUnitStateBehaviour(CombatSceneState& scene)
    : _scene(scene),
      _context(scene.Context()),
      _targetPattern(*_context.TargetPatternViewer, _context.InclineMap) {}

void PreviewUnitStateBehaviour::OnUpdate(float deltaTime) {
    if (_ghost) _ghost->UpdateFromGameTimer(deltaTime);
}

void PreviewUnitStateBehaviour::OnExit() { Select(UnitId::Invalid, std::nullopt); }

void PreviewUnitStateBehaviour::Select(UnitId unitId, std::optional<int32_t> loadoutIndex, bool isPickup) {
    Hide();
    _selectedUnit = unitId;
    _loadoutIndex = loadoutIndex;
    _isPickup = isPickup;
}

Sim::TallowSimErrorCode PreviewUnitStateBehaviour::Validate(GridCell cell) const {
    using enum Sim::TallowSimErrorCode;
    if (_loadoutIndex) return _scene.CoreSim().ValidatePlaceLoadoutUnit(*_loadoutIndex, cell);
    // A pickup can be used while the loadout's boost of the same kind recharges.
    if (_isPickup) return Sim::BoardUtil::IsGridCellOnBoard(cell) ? None : GridCellNotOnBoard;
    return _scene.CoreSim().ValidateInstantUsePlantPlacement(_selectedUnit, cell);
}

void PreviewUnitStateBehaviour::Move(Vector3 screen) {
    if (_selectedUnit == UnitId::Invalid) return;
    const Vector3 world = _context.CameraUtils.ScreenToWorldPosition(screen);
    ShowPuppet(world);

    using enum Sim::TallowSimErrorCode;
    const auto result = Validate(BoardPositionUtils::WorldPositonToGridCell(world));
    if (result == None || result == GridCellRestricted)
        _context.Puppets->BossObstacles.ShowRestrictedArea(result != None);
    _targetPattern.Hide();
    if (result != None) return _context.BoardView.ClearHighlights();

    const GridArea area = UnitMovementValidator::GetGridArea(_context, _selectedUnit, world);
    const bool isAllowed = UnitMovementValidator::IsGridAreaAllowedByTutorialSystem(area);
    _context.BoardView.HighlightArea(
        area, isAllowed ? Engine::kClear : _context.PresentationConfig.DenyListHighlightColor);
    if (isAllowed) _targetPattern.Show();
}

void PreviewUnitStateBehaviour::ShowPuppet(Vector3 world) {
    if (!_ghost) {
        const UnitDefinition& unit = _context.DefinitionData.GetUnit(_selectedUnit);
        _ghost = _context.ObjectManager.Create(unit.PrefabName()).Get<IUnitPuppetAvatarView>();
        _ghost->Initialize(_context.AvatarContext(), false);
        _ghost->StartAnimator();
        _ghost->IdleWithRandomDelay();  // unlike Idle, doesn't fade from the spawn clip, which raises dust
        _targetPattern.SetPattern(*_ghost, unit);
    }
    _ghost->MoveTo(world + _context.PresentationConfig.DraggedPuppetOffset);
    _targetPattern.MoveTo(world);
}

void PreviewUnitStateBehaviour::Hide() {
    if (IUnitPuppetAvatarView* ghost = std::exchange(_ghost, nullptr))
        _context.ObjectManager.Destroy(ghost->GetSceneNode());
    _targetPattern.Clear();
    _context.BoardView.ClearHighlights();
}

}  // namespace Tallow
