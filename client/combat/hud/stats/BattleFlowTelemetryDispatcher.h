#pragma once

#include <optional>
#include <string>

#include "client/combat/definition/EndCombatCause.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class CombatGuiModel;
class INamedValueService;
class PlayerProgressionDataManager;

// Logs each step of the way into a battle and out of it, but only between StartFlow and EndFlow.
class BattleFlowTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void StartFlow(const std::string& blockName, const std::string& battleId);
    void EndFlow() { _flow.reset(); }

    void LogHitFight() { LogPreBattleStep("hit_fight"); }
    void LogEnterBattle() { LogPreBattleStep("enter_battle"); }
    void LogLeavePvp() { LogPreBattleStep("leave_pvp"); }
    void LogStartLoadingCombat() { LogCombatStep("start_loading_combat"); }
    void LogEndLoadingCombat() { LogCombatStep("end_loading_combat"); }
    void LogStartLoadingTown() { LogCombatStep("start_loading_town"); }
    void LogEndLoadingTown() { LogCombatStep("end_loading_town"); }

  private:
    struct Flow {
        std::string Name, BattleId, VisitId;
    };

    void PostConstruct() override;
    void OnStageCombatStarted() { LogCombatStep("able_to_combat"); }
    void OnWaveBreakStart() { LogCombatStep("enter_taco_time"); }
    void OnWaveBreakEnd() { LogCombatStep("end_taco_time"); }
    void OnGameEnded(EndCombatCause cause);

    void LogPreBattleStep(const std::string& status) { LogStep("pre_battle_reqs", status); }
    void LogCombatStep(const std::string& status);  // logs only the steps of new players
    void LogStep(const char* category, const std::string& status);

    CombatGuiModel* _combatModel = nullptr;
    const INamedValueService* _namedValues = nullptr;
    PlayerProgressionDataManager* _progression = nullptr;
    std::optional<Flow> _flow;
};

}  // namespace Tallow
