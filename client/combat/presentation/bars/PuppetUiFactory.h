#pragma once

#include "client/combat/presentation/bars/IPuppetUiView.h"

namespace Tallow {

struct GenericVisualConfig;
class ICombatObjectLifeCycleManager;

namespace UiContainerFactory {
// Creates a canvas in the world, for the bars and texts that float over the board.
SceneObject& CreateWorldSpaceUiContainer(ICombatObjectLifeCycleManager& objectSpawner);
}  // namespace UiContainerFactory

// Shows a boss's health in the HUD, because a boss has no bars over it.
class BossPuppetUiView final : public IPuppetUiView {
  public:
    void SetUnit(const UnitDefinition& boss);
    void SetMaxHealthAndArmor(int32_t health, int32_t armor) override;
    void SetHealthPercentage(float healthPercentage) override;

  private:
    float _healthPercentage = 1;
};

// Creates the view that shows a unit's health: bars over the unit or, for a boss, a bar in the HUD.
class PuppetUiFactory {
  public:
    PuppetUiFactory(ICombatObjectLifeCycleManager& objectManager, const GenericVisualConfig& config)
        : _objectManager(objectManager), _config(config) {}

    IPuppetUiView& CreateUiView(const UnitDefinition& unit, const UnitState& state, int32_t playerLevel,
                                const std::string& damageTypeAlias);

  private:
    IPuppetUiView& CreateFloatingView(const UnitDefinition& unit, int32_t playerLevel,
                                      const std::string& damageTypeAlias);

    ICombatObjectLifeCycleManager& _objectManager;
    const GenericVisualConfig& _config;
    Ref<SceneObject> _puppetUiContainer;
    BossPuppetUiView _bossView;
};

}  // namespace Tallow
