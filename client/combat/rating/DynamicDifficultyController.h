#pragma once

#include <optional>

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"
#include "sim/battlegen/rating/DynamicDifficultyController.h"

class DynamicDifficultyProgress;

namespace Tallow {

class GameDataModelProvider;
template <class T>
class IdentityBasedPersister;

// The signed-in player's rating, kept from battle to battle: it decides how hard dynamic waves are.
class DynamicDifficultyController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    using Summary = GroveNova::DynamicDifficulty::AbilityRatingUpdateSummary;
    using BoostsUsed = GroveNova::DynamicDifficulty::BoostsUsed;

    // Call this once the game data is loaded. A second call changes nothing.
    void Initialize(Larkhill::Callback<> onInitialized) override;

    int32_t CurrentPlayerAbilityRating() const { return _rating->CurrentPlayerAbilityRating(); }
    const GroveNova::DynamicDifficulty::PlayerAbility& Ability() const { return _rating->Ability(); }
    int32_t GetTargetDifficultyForLevel(int32_t battleId) const {
        return _rating->GetTargetDifficultyForLevel(battleId);
    }
    int32_t CurrentBattleTargetDifficulty() const { return _currentBattleTargetDifficulty; }
    void StoreTargetDifficultyForCurrentBattle(int32_t difficulty) {
        _currentBattleTargetDifficulty = difficulty;
    }

    Summary UpdatePlayerAbilityForWin(int32_t battleId, const GameInitState& gameOverState,
                                      const BoostsUsed& boosts);
    Summary UpdatePlayerAbilityForLoss(int32_t battleId, const GameInitState& gameOverState,
                                       const BoostsUsed& boosts);

    // Forces a rating. Until the override is cleared, nothing changes the player's own rating.
    void SetPlayerAbilityRatingOverride(int32_t rating);
    void ClearPlayerAbilityRatingOverride();
    bool HasPlayerAbilityRatingOverride() const { return _hasOverride; }
    void SetPlayerAbilityRating(int32_t rating);  // clamps the rating to the allowed range
    void SetNumLossesForBattle(int32_t losses);
    void SetNumBattlesCompleted(int32_t battles);

  private:
    void Change(int32_t GroveNova::DynamicDifficulty::PlayerAbility::* field, int32_t value);
    void Save();

    GameDataModelProvider* _gameData = nullptr;
    IdentityBasedPersister<DynamicDifficultyProgress>* _persister = nullptr;
    std::optional<GroveNova::DynamicDifficulty::DynamicDifficultyController> _rating;
    int32_t _currentBattleTargetDifficulty = 0;
    bool _hasOverride = false;
};

class DynamicDifficultyModule final : public Larkhill::Module {
    void Configure() override { BindConcreteType<DynamicDifficultyController>(); }
};

}  // namespace Tallow
