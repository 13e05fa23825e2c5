/*
 * Turns the end of each battle into a player rating, and the rating into a target difficulty. A
 * win moves the stored rating by two parts, one for the board strength and one for the number of
 * attempts, and then starts the loss count anew. A loss leaves the rating alone and adds to the
 * loss count, which lowers the rating used for the next target difficulty and makes the next win
 * worth less.
 */
#include "sim/battlegen/rating/DynamicDifficultyController.h"

#include <algorithm>
#include <stdexcept>

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/rating/DynamicDifficultyDefinitionProvider.h"

namespace GroveNova::DynamicDifficulty {

using namespace TallowSimCoreLib::Game;
using namespace DynamicDifficultyDefinitionProvider;

namespace {

// All ratings are calculated in single precision. Don't use double precision: it would change some ratings.
int64_t CalculateAbilityRatingDelta(float probabilityOfWin, int32_t kValue) {
    // The cast drops the fraction toward zero: with K 40, one attempt where three are expected
    // gives 26.67, so 26. The argument is a ratio that may exceed 1, and then the result is
    // negative.
    return static_cast<int64_t>((1 - probabilityOfWin) * static_cast<float>(kValue));
}

// Returns the change to the rating: half of K if the board strength is twice the expected one, 0 if both are
// equal, and minus half of K if the board strength is 0 or less.
int64_t CalculateDeltaForBoardStrength(int32_t boardStrength, int32_t expectedBoardStrength, int32_t kValue) {
    // Dividing by 0 would give infinity or NaN, and casting that to an integer is undefined.
    if (expectedBoardStrength == 0) return 0;
    const float ratio = static_cast<float>(boardStrength) / static_cast<float>(expectedBoardStrength);
    // With K 40, a ratio of 2 becomes 0.5 and yields 20, and a ratio of 0 becomes 1.5 and yields
    // -20. The gain has no upper limit here: a ratio of 4 yields 60.
    return CalculateAbilityRatingDelta((1 - std::max(ratio, 0.0f)) * 0.5f + 1, kValue);
}

int64_t CalculateDeltaForProbabilityOfWin(int32_t expectedAttempts, int32_t numberOfAttempts,
                                          int32_t kValue) {
    if (expectedAttempts == 0) return 0;
    return CalculateAbilityRatingDelta(
        static_cast<float>(numberOfAttempts) / static_cast<float>(expectedAttempts), kValue);
}

}  // namespace

DynamicDifficultyController::DynamicDifficultyController(std::shared_ptr<const CombatData> data,
                                                         const PlayerAbility& stored)
    : _data(std::move(data)), _ability(stored) {
    // Reads _data because `data` is empty after the move. ClampToEloRange uses the range without
    // checking that it is set.
    if (!_data->Database().DynamicDifficultyConfig().EloFormulaConfig().HasEloRange())
        throw std::invalid_argument("DynamicDifficultyConfig: EloFormulaConfig.EloRange is missing");
}

int32_t DynamicDifficultyController::GetTargetDifficultyForLevel(int32_t battleId) const {
    const BattleElementaryDefinition* battle = _data->Tables().Battles.Find(battleId);
    if (battle == nullptr) return 0;
    const DynamicDifficultyConfig& config = _data->Database().DynamicDifficultyConfig();
    const int32_t tier = battle->TargetPerceivedDifficulty();
    // The losses count against the rating for this lookup alone: with no losses expected and 50
    // per loss, 1350 after two losses is looked up as 1250. A forced rating is lowered in the same
    // way.
    return GetObjectiveDifficulty(
        config, tier,
        CurrentPlayerAbilityRating() + GetTempPlayerRatingDelta(config, tier, _ability.NumLosses));
}

AbilityRatingUpdateSummary DynamicDifficultyController::UpdatePlayerAbilityForWin(
    int32_t battleId, const GameInitState& gameOverState, const BoostsUsed& boosts) {
    const BattleElementaryDefinition* battle = _data->Tables().Battles.Find(battleId);
    if (battle == nullptr) return {};
    // Must come before the changes below, because K and the number of attempts depend on the
    // counts before this win.
    const AbilityRatingUpdateSummary summary = CreateParSummary(*battle, gameOverState, boosts);
    if (_forcedPlayerAbilityRating) return summary;

    // 64 bits keep the sum from overflowing before it is clamped.
    const int64_t rating =
        int64_t{_ability.Rating} +
        CalculateDeltaForBoardStrength(summary.BoardStrength, summary.ExpectedBoardStrength, summary.KValue) +
        CalculateDeltaForProbabilityOfWin(summary.ExpectedNumberOfAttempts, summary.NumberOfAttempts,
                                          summary.KValue);
    _ability.Rating = ClampToEloRange(_data->Database().DynamicDifficultyConfig(), rating);
    _ability.NumLosses = 0;
    ++_ability.NumBattlesCompleted;
    return summary;
}

AbilityRatingUpdateSummary DynamicDifficultyController::UpdatePlayerAbilityForLoss(
    int32_t battleId, const GameInitState& gameOverState, const BoostsUsed& boosts) {
    const BattleElementaryDefinition* battle = _data->Tables().Battles.Find(battleId);
    if (battle == nullptr) return {};
    const AbilityRatingUpdateSummary summary = CreateParSummary(*battle, gameOverState, boosts);
    // A loss does not raise NumBattlesCompleted, so K depends on the number of wins.
    if (!_forcedPlayerAbilityRating) ++_ability.NumLosses;
    return summary;
}

AbilityRatingUpdateSummary DynamicDifficultyController::CreateParSummary(
    const BattleElementaryDefinition& battle, const GameInitState& gameOverState,
    const BoostsUsed& boosts) const {
    const DynamicDifficultyConfig& config = _data->Database().DynamicDifficultyConfig();
    // Attempts are the losses plus the battle that has just ended, so two expected losses mean
    // three expected attempts.
    return {.KValue = GetKValue(config, _ability.NumBattlesCompleted),
            .BoardStrength = BoardStrengthCalculator::CalculateBoardStrength(*_data, gameOverState, boosts),
            .ExpectedBoardStrength = BoardStrengthCalculator::CalculateExpectedBoardStrength(*_data, battle),
            .NumberOfAttempts = _ability.NumLosses + 1,
            .ExpectedNumberOfAttempts = GetExpectedLosses(config, battle.TargetPerceivedDifficulty()) + 1};
}

}  // namespace GroveNova::DynamicDifficulty
