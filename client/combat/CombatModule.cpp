#include "client/combat/CombatModule.h"

#include "client/combat/hud/end/PostCombatRewardFlowController.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/hud/start/PreBattleBoosts.h"
#include "client/combat/hud/stats/BattleFlowTelemetryDispatcher.h"
#include "client/combat/hud/stats/BattleGenErrorReporter.h"
#include "client/combat/hud/stats/CombatStatsProvider.h"
#include "client/combat/objects/CombatAssetPreloader.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/combat/session/CombatStateController.h"
#include "client/combat/session/end/BattleDomainController.h"
#include "client/combat/session/end/FakeBattleApi.h"
#include "client/combat/session/end/FtueBattleStrategy.h"
#include "client/combat/simbridge/GameSimulationSummary.h"
#include "client/combat/skirmish/BattleGenPoolOverrides.h"
#include "client/combat/skirmish/CrossDeviceBattleController.h"
#include "client/combat/skirmish/SkirmishStarters.h"

namespace Tallow {

void CombatModule::Configure() {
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

    BindConcreteType<CombatAssetPreloader>();
    BindConcreteType<CombatState>();
    BindConcreteType<CombatStateController>();
    BindConcreteType<CombatOptionsController>();
    BindConcreteType<GameSimulationSummary>();

    BindConcreteType<BattleDomainController>();
    BindConcreteType<BattlePersister>();
    BindConcreteType<FakeBattleApi>();
    BindConcreteType<FtueBattleStrategy>();
    BindConcreteType<AbandonCurrentBattleWarningController>();
    BindConcreteType<TempStartCombatConfigProvider>();
    BindConcreteType<PveBattleStarter>();
    BindConcreteType<CrossDeviceBattleController>();
    BindConcreteType<BattleGenPoolOverrides>();
}

}  // namespace Tallow
