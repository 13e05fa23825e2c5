#pragma once

#include "client/combat/input/CombatInputState.h"
#include "client/combat/input/UnitMovementValidator.h"
#include "client/combat/presentation/puppets/GridCellOccupancyCollection.h"
#include "client/combat/session/TargetPatternViewer.h"
#include "sim/core/messaging/UnitEvents.h"

namespace Tallow {

// Drags a plant on the board, shows where it would land, and asks the simulation for the move or the swap.
class PlantPuppetMover final : public Sim::Subscriber {
  public:
    Larkhill::Event<> OnUnitDied;  // raised if the selected plant dies or is removed

    explicit PlantPuppetMover(CombatSceneState& scene);

    void Enter();
    void Exit();
    void SelectUnit(UnitPuppet& puppet);
    UnitPuppet* SelectedUnit() const { return _selected; }
    bool IsLifted() const { return _isLifted; }  // true while the selected plant is dragged

    // These three do nothing if no plant is selected.
    void PreviewMove(Vector3 world);
    void MovePlant(Vector3 world);
    void SwapPlants(const UnitPuppet& target);

  private:
    UnitMovementInfo GetMovementErrors(Vector3 world) const;
    void ShowUiVisuals(Vector3 world, const GridArea& area);
    void ResetUiVisuals();
    void PutBack();
    void ClearSelection();
    void OnDied(const Sim::SimObjectDiedEventArgs& e) { OnUnitGone(e.InstanceId); }
    void OnRemoved(const Sim::UnitRemovedEventArgs& e) { OnUnitGone(e.InstanceId); }
    void OnUnitGone(InstanceId id);

    CombatSceneState& _scene;
    CombatSceneStateContext& _context;
    CombatInputActionAudioTracker _action{_scene};
    GridCellOccupancyCollection _occupancy;  // the occupied cells without those of the selected plant
    DraggedTargetPatternView _targetPattern;
    Ref<SceneObject> _moveUiView;
    UnitPuppet* _selected = nullptr;
    Vector3 _initialPosition;
    bool _isLifted = false, _plantWasMoved = false;
    UnitId _swappedPlant = UnitId::Invalid;
};

}  // namespace Tallow
