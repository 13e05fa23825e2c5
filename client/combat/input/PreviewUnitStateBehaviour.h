#pragma once

#include <optional>

#include "client/combat/session/CombatSceneState.h"
#include "client/combat/session/TargetPatternViewer.h"

namespace Tallow {

// Previews a seed packet or a boost that is dragged over the board: shows a ghost of its unit, and lights the
// rows and columns in which the unit would stand. The input state that owns this object must call OnUpdate
// and OnExit.
class PreviewUnitStateBehaviour final : public Larkhill::Object {
  public:
    explicit PreviewUnitStateBehaviour(CombatSceneState& scene);

    void OnUpdate(float deltaTime);
    void OnExit();

    void SetSelectedUnit(UnitId unitId, int32_t loadoutIndex) { Select(unitId, loadoutIndex); }
    void SetSelectedInstantUsePlant(UnitId unitId) { Select(unitId, std::nullopt); }
    void SetSelectedPickup(UnitId unitId) { Select(unitId, std::nullopt, true); }
    void Move(Engine::Vector3 screen);
    void Hide();  // hides the preview until the next Move

  private:
    void Select(UnitId unitId, std::optional<int32_t> loadoutIndex, bool isPickup = false);
    Sim::TallowSimErrorCode Validate(GridCell cell) const;
    void ShowPuppet(Engine::Vector3 world);

    CombatSceneState& _scene;
    CombatSceneStateContext& _context;
    DraggedTargetPatternView _targetPattern;
    Engine::Ref<IUnitPuppetAvatarView> _ghost;
    UnitId _selectedUnit = UnitId::Invalid;
    std::optional<int32_t> _loadoutIndex;  // nullopt for a boost
    bool _isPickup = false;                // true for a boost that lies on the lawn
};

}  // namespace Tallow
