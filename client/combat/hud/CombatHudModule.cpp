#include "client/combat/hud/CombatHudModule.h"

#include "client/combat/hud/end/BattleDomainController.h"
#include "client/combat/hud/end/FakeBattleApi.h"
#include "client/combat/hud/end/FtueBattleStrategy.h"
#include "client/combat/hud/end/PostCombatRewardFlowController.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/skirmish/BattleGenPoolOverrides.h"
#include "client/combat/hud/skirmish/CrossDeviceBattleController.h"
#include "client/combat/hud/skirmish/SkirmishStarters.h"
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

    BindConcreteType<BattleDomainController>();
    BindConcreteType<BattlePersister>();
    BindConcreteType<FakeBattleApi>();
    BindConcreteType<PostCombatRewardFlowController>();
    BindConcreteType<FtueBattleStrategy>();
    BindConcreteType<AbandonCurrentBattleWarningController>();

    BindConcreteType<TempStartCombatConfigProvider>();
    BindConcreteType<PveBattleStarter>();
    BindConcreteType<CrossDeviceBattleController>();
    BindConcreteType<BattleGenPoolOverrides>();

    BindConcreteType<BattleFlowTelemetryDispatcher>();
    BindConcreteType<BattleGenErrorReporter>();
    BindConcreteType<CombatStatsProvider>();
    BindConcreteType<CombatStatsMonitor>();
}

}  // namespace Tallow
