#include "client/combat/session/end/CombatGameEndReporter.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/combat/session/end/BattleDomainController.h"
#include "client/combat/session/end/EndCombatConfigBuilder.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

INJECT_FIELDS(CombatGameEndReporter, Larkhill::Object, _battleDomainController, _combatModel,
              _battleDataController, _waitForNetworkScreenController)

void CombatGameEndReporter::ReportGameEnd(EndCombatCause cause) {
    _combatModel->SetGameEnded(cause);
    _battleDataController->EndCombatConfig =
        EndCombatConfigBuilder::CreateEndCombatConfigData(cause, _context, *_combatModel);
    _battleDomainController->PersistGameState(cause, _context, _coreSim);
    _networkSpinner = _waitForNetworkScreenController->Hold("CombatGameEndReporter");
    _battleDomainController->ReportEndOfCombat(
        cause, {_context.DefinitionData.BattleProperties->BattleID(), _context.CombatScoreData.get()},
        {this, &CombatGameEndReporter::OnReported});
}

void CombatGameEndReporter::OnReported() {
    Stop();
    OnReportGameEndComplete();
}

}  // namespace Tallow
