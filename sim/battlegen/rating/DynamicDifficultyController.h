#pragma once

#include <memory>
#include <optional>

#include "sim/battlegen/rating/BoardStrengthCalculator.h"

namespace GroveNova::DynamicDifficulty {

// What is stored about a player between battles.
struct PlayerAbility {
    int32_t Rating = 0;
    int32_t NumLosses = 0;  // since the last win, in all battles together
    int32_t NumBattlesCompleted = 0;

    bool operator==(const PlayerAbility&) const = default;
};

struct AbilityRatingUpdateSummary {
    int32_t KValue = 0;
    int32_t BoardStrength = 0;
    int32_t ExpectedBoardStrength = 0;
    int32_t NumberOfAttempts = 0;
    int32_t ExpectedNumberOfAttempts = 0;

    bool operator==(const AbilityRatingUpdateSummary&) const = default;
};

// Rates the player by how battles end, and tells how difficult the next battle should be.
class DynamicDifficultyController {
  public:
    // `stored` is the player's ability as Ability() returned it after the last battle. Throws if the data has
    // no range for ratings.
    DynamicDifficultyController(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data,
                                const PlayerAbility& stored);

    // Returns what must be stored about the player after every battle.
    const PlayerAbility& Ability() const { return _ability; }

    int32_t CurrentPlayerAbilityRating() const {
        return _forcedPlayerAbilityRating.value_or(_ability.Rating);
    }

    // Returns the target difficulty for the battle generator, or 0 if there is no battle with this id. In
    // that case, the update functions below change nothing.
    int32_t GetTargetDifficultyForLevel(int32_t battleId) const;

    AbilityRatingUpdateSummary UpdatePlayerAbilityForWin(int32_t battleId, const GameInitState& gameOverState,
                                                         const BoostsUsed& boosts);
    AbilityRatingUpdateSummary UpdatePlayerAbilityForLoss(int32_t battleId,
                                                          const GameInitState& gameOverState,
                                                          const BoostsUsed& boosts);

    // While a rating is forced, battles do not change the player's stored ability.
    void SetPlayerAbilityRatingOverride(int32_t rating) { _forcedPlayerAbilityRating = rating; }
    void ClearPlayerAbilityRatingOverride() { _forcedPlayerAbilityRating.reset(); }

  private:
    AbilityRatingUpdateSummary CreateParSummary(const BattleElementaryDefinition& battle,
                                                const GameInitState& gameOverState,
                                                const BoostsUsed& boosts) const;

    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> _data;
    PlayerAbility _ability;
    std::optional<int32_t> _forcedPlayerAbilityRating;
};

}  // namespace GroveNova::DynamicDifficulty
