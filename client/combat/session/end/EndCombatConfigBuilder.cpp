#include "client/combat/session/end/EndCombatConfigBuilder.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/model/CombatScoreData.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

EndCombatConfig EndCombatConfigBuilder::CreateEndCombatConfigData(EndCombatCause cause,
                                                                  const CombatSceneStateContext& context,
                                                                  const CombatGuiModel& combatModel) {
    const CombatDefinitionData& definition = context.DefinitionData;
    const StartCombatConfig& start = *definition.BattleProperties;
    const CombatScoreData& score = *context.CombatScoreData;

    EndCombatConfig config;
    config.Cause = cause;
    config.Result = DetermineEndCombatResult(cause, start.HasNextStage());
    config.StageIndex = start.StageIndex();
    config.StageScore = score.StageScore;
    config.TotalBattleScore = score.TotalScore;
    config.QuickWinScoreBonus = score.GetScoreBonusBreakdownByType(ScoreBonusTypeQuickWin);
    config.TownLevel = start.GameInitState.BattleData().CurrentTownLevel();

    config.AllPlantsInGame = combatModel.SpawnedUnits.SpawnedPlants;
    for (const UnitInstance& plant : start.Loadout())
        config.AllPlantsInGame.insert(plant.UnitId());
    for (int32_t zombieId : definition.SpawnableZombieIds)
        config.ZombieTeam.push_back(zombieId);
    config.SpawnedZombies = combatModel.SpawnedUnits.SpawnedZombies;
    config.AllUnitsInGame = config.AllPlantsInGame;
    config.AllUnitsInGame.insert(config.SpawnedZombies.begin(), config.SpawnedZombies.end());
    return config;
}

EndCombatResult EndCombatConfigBuilder::DetermineEndCombatResult(EndCombatCause cause, bool hasNextStage) {
    switch (cause) {
        case EndCombatCause::Won:
            return hasNextStage ? EndCombatResult::StageWon : EndCombatResult::BattleWon;
        case EndCombatCause::Lost:
            return EndCombatResult::Lost;
        case EndCombatCause::Quit:
            return EndCombatResult::Abandoned;
        default:
            LogUnexpectedCause(cause);
            return EndCombatResult::Expired;
    }
}

void EndCombatConfigBuilder::LogUnexpectedCause(EndCombatCause cause) {
    const std::string name =
        cause == EndCombatCause::Unknown ? "Unknown" : std::to_string(static_cast<int32_t>(cause));
    TallowLog::Error(LogCategory::Gameplay, "Unexpected end combat cause " + name);
}

}  // namespace Tallow
