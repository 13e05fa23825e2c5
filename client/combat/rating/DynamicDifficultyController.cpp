#include "client/combat/rating/DynamicDifficultyController.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/DynamicDifficultyProgress.pb.h"
#include "client/persistence/files/Persister.h"

namespace Tallow {

INJECT_FIELDS(DynamicDifficultyController, Larkhill::Object, _gameData, _persister)

void DynamicDifficultyController::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_rating) {
        const DynamicDifficultyProgress record = _persister->LoadOrCreate();
        _rating.emplace(
            _gameData->Model().CombatData,
            GroveNova::DynamicDifficulty::PlayerAbility{
                record.PlayerAbilityRating(), record.NumLossesForBattle(), record.NumBattlesCompleted()});
    }
    onInitialized();
}

DynamicDifficultyController::Summary DynamicDifficultyController::UpdatePlayerAbilityForWin(
    int32_t battleId, const GameInitState& gameOverState, const BoostsUsed& boosts) {
    const Summary summary = _rating->UpdatePlayerAbilityForWin(battleId, gameOverState, boosts);
    Save();
    return summary;
}

DynamicDifficultyController::Summary DynamicDifficultyController::UpdatePlayerAbilityForLoss(
    int32_t battleId, const GameInitState& gameOverState, const BoostsUsed& boosts) {
    const Summary summary = _rating->UpdatePlayerAbilityForLoss(battleId, gameOverState, boosts);
    Save();
    return summary;
}

void DynamicDifficultyController::SetPlayerAbilityRatingOverride(int32_t rating) {
    _rating->SetPlayerAbilityRatingOverride(rating);
    _hasOverride = true;
}

void DynamicDifficultyController::ClearPlayerAbilityRatingOverride() {
    _rating->ClearPlayerAbilityRatingOverride();
    _hasOverride = false;
}

void DynamicDifficultyController::SetAbility(const GroveNova::DynamicDifficulty::PlayerAbility& ability) {
    if (_hasOverride) return;
    const auto wanted = ability;  // it may be the one that is replaced
    _rating.emplace(_gameData->Model().CombatData, wanted);
    Save();
}

void DynamicDifficultyController::Save() {
    DynamicDifficultyProgress record;
    record.SetPlayerAbilityRating(Ability().Rating);
    record.SetNumLossesForBattle(Ability().NumLosses);
    record.SetNumBattlesCompleted(Ability().NumBattlesCompleted);
    _persister->Write(record);
}

}  // namespace Tallow
