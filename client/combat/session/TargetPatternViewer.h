#pragma once

#include <vector>

#include "client/combat/board/BoardComponents.h"

class UnitDefinition;
enum AbilityAnimationType : int;

namespace Tallow {

struct CombatDefinitionData;
class ICombatObjectLifeCycleManager;
class IUnitPuppetAvatarView;

// The patches of light that mark the cells in an ability's reach.
struct TargetPatternView {
    void MoveTo(Engine::Vector3 position) const;
    void UpdateForElevation(const BoardInclineMap& inclineMap) const;
    void Show() const;

    std::vector<Engine::Ref<GridCellView>> GridCellViews;
};

// Marks the cells that abilities reach (see TargetPatternView). The marks of an attack disappear by
// themselves after a while.
class TargetPatternViewer {
  public:
    TargetPatternViewer(ICombatObjectLifeCycleManager& objectManager,
                        const CombatDefinitionData& combatDefinition)
        : _objectManager(objectManager), _combatDefinition(combatDefinition) {}

    // Marks the cells that the ability reaches, if the avatar's configuration asks for that when this
    // animation plays.
    void ShowTargetPattern(const IUnitPuppetAvatarView& avatar, int32_t abilityId,
                           AbilityAnimationType animLinkId);
    void UpdateFromGameTimer(float deltaTime);

    TargetPatternView CreateTargetPatternView(int32_t abilityId, Engine::Vector3 position,
                                              Engine::Color color);
    void DestroyTargetPattern(TargetPatternView& view);

  private:
    struct Tracked {
        TargetPatternView view;
        float expiryTime;
    };

    ICombatObjectLifeCycleManager& _objectManager;
    const CombatDefinitionData& _combatDefinition;
    std::vector<Tracked> _tracked;
};

// Shows which cells a plant would reach with its ability while the plant is being dragged.
class DraggedTargetPatternView {
  public:
    DraggedTargetPatternView(TargetPatternViewer& viewer, const BoardInclineMap& inclineMap)
        : _targetPatternViewer(viewer), _boardInclineMap(inclineMap) {}

    void SetPattern(const IUnitPuppetAvatarView& avatar, const UnitDefinition& unit);
    void MoveTo(Engine::Vector3 boardPosition);  // moves the pattern to the centre of the cell there
    void Show() { _targetPatternView.Show(); }
    void Hide();
    void Clear() { _targetPatternViewer.DestroyTargetPattern(_targetPatternView); }

  private:
    TargetPatternViewer& _targetPatternViewer;
    const BoardInclineMap& _boardInclineMap;
    TargetPatternView _targetPatternView;
};

}  // namespace Tallow
