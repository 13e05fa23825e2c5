#include "client/combat/rating/DynamicDifficultyController.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/DynamicDifficultyProgress.proto.h"
#include "client/persistence/files/Persister.h"
#include "sim/battlegen/rating/DynamicDifficultyDefinitionProvider.h"

namespace Tallow {

using GroveNova::DynamicDifficulty::PlayerAbility;

INJECT_FIELDS(DynamicDifficultyController, Larkhill::Object, _gameData, _persister)

void DynamicDifficultyController::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_rating) {
        const DynamicDifficultyProgress record = _persister->LoadOrCreate();
        _rating.emplace(_gameData->Model().CombatData,
                        PlayerAbility{record.PlayerAbilityRating(), record.NumLossesForBattle(),
                                      record.NumBattlesCompleted()});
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

void DynamicDifficultyController::SetPlayerAbilityRating(int32_t rating) {
    Change(&PlayerAbility::Rating,
           GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider::ClampToEloRange(
               _gameData->Model().CombatData->Database().DynamicDifficultyConfig(), rating));
}

void DynamicDifficultyController::SetNumLossesForBattle(int32_t losses) {
    Change(&PlayerAbility::NumLosses, losses);
}

void DynamicDifficultyController::SetNumBattlesCompleted(int32_t battles) {
    Change(&PlayerAbility::NumBattlesCompleted, battles);
}

void DynamicDifficultyController::Change(int32_t PlayerAbility::* field, int32_t value) {
    if (_hasOverride) return;
    PlayerAbility ability = Ability();
    ability.*field = value;
    _rating.emplace(_gameData->Model().CombatData, ability);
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
