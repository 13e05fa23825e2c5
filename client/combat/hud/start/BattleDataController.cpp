#include "client/combat/hud/start/BattleDataController.h"

#include "client/combat/definition/StartCombatConfig.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/persistence/records/PlayerDataManager.h"

namespace Tallow {

INJECT_FIELDS(BattleDataManager, Larkhill::Object, _playerDataManager)

void BattleDataManager::SetActiveBattle(std::shared_ptr<StartCombatConfig> config) {
    _activeConfig = std::move(config);
    OnActiveBattleSet();
}

void BattleDataManager::SaveBattleState(const GameInitState& state) {
    _playerDataManager->SaveBattleState(state);
    OnActiveBattleSet();
}

const GameInitState* BattleDataManager::GetBattleState(const std::string& battleId) const {
    return _playerDataManager->GetBattleState(battleId);
}

std::vector<const GameInitState*> BattleDataManager::GetSavedBattleStates() const {
    return _playerDataManager->GetSavedBattles();
}

int32_t BattleDataManager::GetCurrentStageIndex() const {
    const GameInitState* state = GetBattleState(_activeConfig ? _activeConfig->BattleID() : "");
    return state ? state->BattleData().CurrentStageIndex() : 0;
}

void BattleDataManager::ClearBattleState(const std::string& battleId) {
    _playerDataManager->RemoveBattleState(battleId);
}

void BattleDataManager::ClearBattleStates(const std::vector<std::string>& battleIds) {
    for (const std::string& battleId : battleIds)
        ClearBattleState(battleId);
}

void BattleDataManager::ClearAllSavedBattlesCheat() {
    _playerDataManager->ClearAllSavedBattlesCheat();
    _activeConfig = nullptr;
}

INJECT_FIELDS(BattleDataController, Larkhill::Object, _manager)

void BattleDataController::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&BattleDataController::OnActiveBattleSet>(_manager->OnActiveBattleSet, this);
    onInitialized();
}

const GameInitState* BattleDataController::GetBattleStateOrFallbackToActive(
    const std::string& battleId) const {
    if (const GameInitState* state = GetBattleState(battleId)) return state;
    const StartCombatConfig* active = ActiveConfig().get();
    TallowLog::Error(LogCategory::Gameplay,
                     "Missing battle state for (" + battleId + "). Active battle type is " +
                         (active ? Larkhill::EnumUtil::ToString(active->BattleType()) : ""),
                     this);
    return active ? &active->GameInitState : nullptr;
}

void BattleDataController::SaveGameStateWithAttemptsMadeForPve() {
    const StartCombatConfig* active = ActiveConfig().get();
    if (!active || active->BattleType() == BATTLE_TYPE_SANDBOX) return;
    GameInitState state = *GetBattleStateOrFallbackToActive(active->BattleID());
    const int32_t stageIndex = std::max(state.BattleData().CurrentStageIndex(), 0);
    auto& attempts = *state.MutableMetrics()->MutableAttemptsPerStage();
    if (attempts.size() <= stageIndex) attempts.Resize(stageIndex + 1, 0);
    ++attempts[stageIndex];
    SaveBattleState(state);
}

void BattleDataController::ClearCurrentBattleState() {
    if (ActiveConfig()) _manager->ClearBattleState(ActiveConfig()->BattleID());
}

}  // namespace Tallow
