#pragma once

#include <memory>
#include <optional>

#include "sim/battlegen/rating/BoardStrengthCalculator.h"

namespace GroveNova::DynamicDifficulty {

// What is kept of a player from battle to battle.
struct PlayerAbility {
    int32_t Rating = 0;
    int32_t NumLosses = 0;  // since the last win, in whichever battles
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

// Rates the player by how battles end, and tells how difficult the next one should be.
class DynamicDifficultyController {
  public:
    // Throws if the data has no range for ratings.
    DynamicDifficultyController(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data,
                                const PlayerAbility& stored);

    // To be stored after every battle.
    const PlayerAbility& Ability() const { return _ability; }

    int32_t CurrentPlayerAbilityRating() const {
        return _forcedPlayerAbilityRating.value_or(_ability.Rating);
    }

    // For the battle generator. 0 if there is no such battle; nor do the updates change anything then.
    int32_t GetTargetDifficultyForLevel(int32_t battleId) const;

    AbilityRatingUpdateSummary UpdatePlayerAbilityForWin(int32_t battleId, const GameInitState& gameOverState,
                                                         const BoostsUsed& boosts);
    AbilityRatingUpdateSummary UpdatePlayerAbilityForLoss(int32_t battleId,
                                                          const GameInitState& gameOverState,
                                                          const BoostsUsed& boosts);

    // While a rating is forced, battles leave the player's own ability as it is.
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
