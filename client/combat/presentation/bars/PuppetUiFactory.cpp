#include "client/combat/presentation/bars/PuppetUiFactory.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/bars/PuppetUiView.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/text/Unicode.h"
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

void BossPuppetUiView::SetUnit(const UnitDefinition& boss) {
    _healthPercentage = 1;
    auto& combatModel = Larkhill::Service<CombatGuiModel>();
    combatModel.SetBossNameLocId("UNIT_NAME_" + Vantor::Text::Unicode::ToUpper(boss.Alias()));
    combatModel.SetBossUnitId(boss.Id());
}

void BossPuppetUiView::SetMaxHealthAndArmor(int32_t health, int32_t) {
    Larkhill::Service<CombatGuiModel>().SetBossMaxHealth(health);
    SetHealthPercentage(_healthPercentage);
}

void BossPuppetUiView::SetHealthPercentage(float healthPercentage) {
    _healthPercentage = healthPercentage;
    Larkhill::Service<CombatGuiModel>().SetBossHealthPercent(healthPercentage);
}

IPuppetUiView& PuppetUiFactory::CreateUiView(const UnitDefinition& unit, const UnitState& state,
                                             int32_t playerLevel, const std::string& damageTypeAlias) {
    const bool isBoss = Sim::BossUtils::IsBoss(unit);
    if (isBoss) _bossView.SetUnit(unit);
    IPuppetUiView& view = isBoss ? _bossView : CreateFloatingView(unit, playerLevel, damageTypeAlias);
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
