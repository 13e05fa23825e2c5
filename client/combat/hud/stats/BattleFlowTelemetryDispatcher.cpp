#include "client/combat/hud/stats/BattleFlowTelemetryDispatcher.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

INJECT_FIELDS(BattleFlowTelemetryDispatcher, BaseTelemetryDispatcher, _combatModel, _namedValues,
              _progression)

void BattleFlowTelemetryDispatcher::PostConstruct() {
    using Self = BattleFlowTelemetryDispatcher;
    Subscribe<&Self::OnStageCombatStarted>(_combatModel->OnStageCombatStarted, this);
    Subscribe<&Self::OnWaveBreakStart>(_combatModel->OnWaveBreakStart, this);
    Subscribe<&Self::OnWaveBreakEnd>(_combatModel->OnWaveBreakEnd, this);
    Subscribe<&Self::OnGameEnded>(_combatModel->OnGameEnded, this);
}

void BattleFlowTelemetryDispatcher::StartFlow(const std::string& blockName, const std::string& battleId) {
    _flow = Flow{"breakout_" + blockName, battleId, std::to_string(DateTime::UtcNow().Ticks)};
}

void BattleFlowTelemetryDispatcher::OnGameEnded(EndCombatCause cause) {
    const std::string names[] = {"unknown", "won", "lost", "quit"};
    const auto index = static_cast<size_t>(cause);
    LogCombatStep("end_combat_" + names[index < std::size(names) ? index : 0]);
}

void BattleFlowTelemetryDispatcher::LogCombatStep(const std::string& status) {
    if (_progression->CurrentLevel() < _namedValues->IntValue(NamedInts::PlayerLevelToStopLoadingTelemetry))
        LogStep("combat", status);
}

void BattleFlowTelemetryDispatcher::LogStep(const char* category, const std::string& status) {
    if (!_flow) return;
    BeaconPathEvent event(_flow->Name, "path", _flow->BattleId, category, "N/A", 0, 0);
    event.SetVisitId(_flow->VisitId);
    event.SetStatus(status);
    LogEvent(std::move(event));
}

}  // namespace Tallow
