#include "client/combat/session/end/BattleDomainController.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/combat/session/end/EndCombatConfigBuilder.h"
#include "client/combat/simbridge/CoreSimWrapper.h"
#include "client/persistence/records/PlayerDataManager.h"

namespace Tallow {

INJECT_FIELDS(BattlePersister, Larkhill::Object, _battleDataController, _playerDataManager)

void BattlePersister::PersistGameState(EndCombatCause cause, const CombatSceneStateContext& context,
                                       CoreSimWrapper& coreSim) {
    const bool isWon = cause == EndCombatCause::Won;
    if (!isWon && cause != EndCombatCause::Lost && cause != EndCombatCause::Quit)
        EndCombatConfigBuilder::LogUnexpectedCause(cause);
    GameInitState state = isWon ? CreateGameWonSaveState(context, coreSim) : CreateGameLostSaveState();
    if (isWon && !context.DefinitionData.BattleProperties->HasNextStage())
        _playerDataManager->SetTutorialStat("BattlesWon",
                                            _playerDataManager->GetTutorialStatValue("BattlesWon") + 1);

    const CombatRuntimeMetricsData& played = context.MetricsData;
    MetricsData& metrics = *state.MutableMetrics();
    metrics.MutableTimingData()->Clear();
    metrics.MutableTimingData()->SetTotalPlayTime(played.TotalPlayTime);
    metrics.MutableTimingData()->SetTotalTimeSinceBattleStart(played.TotalTimeSinceBattleStart);
    metrics.MutableAttemptsPerStage()->Assign(played.Attempts.begin(), played.Attempts.end());
    _battleDataController->SaveBattleState(state);
}

GameInitState BattlePersister::CreateGameWonSaveState(const CombatSceneStateContext& context,
                                                      CoreSimWrapper& coreSim) const {
    GameInitState state = coreSim.CreateSaveState();
    if (const GameInitState* stored = _battleDataController->GetBattleState(state.BattleData().BattleId()))
        state.MutableBattleData()->SetBattleType(stored->BattleData().BattleType());
    state.MutableBattleData()->SetCurrentStageIndex(context.DefinitionData.BattleProperties->StageIndex());
    state.MutableMetrics()->SetCurrentSun(state.Resources().StartingSun());
    return state;
}

GameInitState BattlePersister::CreateGameLostSaveState() const {
    const StartCombatConfig& active = *_battleDataController->ActiveConfig();
    const GameInitState* stored = _battleDataController->GetBattleState(active.BattleID());
    return stored ? *stored : active.GameInitState;
}

INJECT_FIELDS(BattleDomainController, Larkhill::Object, _battlePersister)

void BattleDomainController::SetBattleContext(BattleType battleType, IBattleStrategy* strategy) {
    _currentBattleType = battleType;
    _currentBattleContext = strategy;
}

void BattleDomainController::StartStage(const std::string& battleId, Larkhill::Callback<> completed,
                                        Larkhill::Callback<> error) {
    if (!_currentBattleContext) return completed();
    _currentBattleContext->StartStage(battleId, _currentBattleType, std::move(completed), std::move(error));
}

void BattleDomainController::ReportEndOfCombat(EndCombatCause cause, const BattleApiData& data,
                                               Larkhill::Callback<> completed) {
    if (!_currentBattleContext) return completed();
    _currentBattleContext->ReportEndOfCombat(cause, data, std::move(completed));
}

void BattleDomainController::PersistGameState(EndCombatCause cause, const CombatSceneStateContext& context,
                                              CoreSimWrapper& coreSim) {
    _battlePersister->PersistGameState(cause, context, coreSim);
}

void BattleDomainController::StartEndOfCombatFlow(EndCombatCause cause) {
    if (_currentBattleContext) _currentBattleContext->StartEndOfCombatFlow(cause);
}

void BattleDomainController::TryClaimEndOfBattleRewards(Larkhill::Callback<> callback) {
    if (!_currentBattleContext) return callback();
    _currentBattleContext->TryClaimEndOfBattleRewards(std::move(callback));
}

}  // namespace Tallow
