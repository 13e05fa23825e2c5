#include "client/combat/presentation/bars/PuppetUiFactory.h"

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/bars/PuppetUiView.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "sim/core/values/UnitState.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

SceneObject& UiContainerFactory::CreateWorldSpaceUiContainer(ICombatObjectLifeCycleManager& objectSpawner) {
    SceneObject& container = objectSpawner.Create("prefab.sharedCombat.CombatUiContainer");
    container.Get<Engine::Canvas>()->WorldCamera = Engine::Camera::Main();
    return container;
}

IPuppetUiView& PuppetUiFactory::CreateUiView(const UnitDefinition& unit, const UnitState& state,
                                             int32_t playerLevel, const std::string& damageTypeAlias) {
    IPuppetUiView& view = CreateFloatingView(unit, playerLevel, damageTypeAlias);
    view.SetMaxHealthAndArmor(state.Health.Max, state.CombinedArmor.Max);
    if (state.IsPromoted) view.ShowPromotion();
    view.SetHealthPercentage(state.Health.Max < 1 ? 1 : state.Health.AsPercent());
    view.SetArmorPercentage(state.CombinedArmor.Max < 1 ? 1 : state.CombinedArmor.AsPercent());
    return view;
}

IPuppetUiView& PuppetUiFactory::CreateFloatingView(const UnitDefinition& unit, int32_t playerLevel,
                                                   const std::string& damageTypeAlias) {
    if (!_puppetUiContainer)
        _puppetUiContainer = UiContainerFactory::CreateWorldSpaceUiContainer(_objectManager);
    SceneObject& object =
        _objectManager.Create(unit.Faction() == PLANTS ? "prefab.sharedCombat.PlantPuppetUi"
                                                       : "prefab.sharedCombat.ZombiePuppetUi");
    object.SetParent(_puppetUiContainer);
    PuppetUiView& view = *object.Get<PuppetUiView>();
    view.Initialize(_config, playerLevel, damageTypeAlias);
    return view;
}

}  // namespace Tallow
