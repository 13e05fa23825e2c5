#include "client/combat/hud/CombatHudModule.h"

#include "client/combat/hud/end/PostCombatRewardFlowController.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/hud/start/PreBattleBoosts.h"
#include "client/combat/hud/stats/BattleFlowTelemetryDispatcher.h"
#include "client/combat/hud/stats/BattleGenErrorReporter.h"
#include "client/combat/hud/stats/CombatStatsProvider.h"

namespace Tallow {

void CombatHudModule::Configure() {
    BindConcreteType<CombatGuiModel>();

    BindConcreteType<BattleDefinitionProvider>();
    BindConcreteType<BattleDataManager>();
    BindConcreteType<BattleDataController>();
    BindConcreteType<CombatStarter>().AndShareBindingWith<ICombatStarter>();
    BindConcreteType<PreBattleBoostController>();
    BindConcreteType<PreBattleBoostModelFactory>();
    BindConcreteType<PostCombatRewardFlowController>();

    BindConcreteType<BattleFlowTelemetryDispatcher>();
    BindConcreteType<BattleGenErrorReporter>();
    BindConcreteType<CombatStatsProvider>();
    BindConcreteType<CombatStatsMonitor>();
}

}  // namespace Tallow
