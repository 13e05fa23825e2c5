#include "client/combat/session/CombatModule.h"

#include "client/combat/hud/CombatHudModule.h"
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
    Install<CombatHudModule>();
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
