/*
 * Looks up the rating settings in the config and keeps no state. The expected losses and the
 * difficulty of a battle both go through FindTier, so they come from the same tier even if another
 * one takes its place. For the difficulty, the rating is clamped, the two rows around it are
 * found, and the value between them is interpolated. K steps and rows are read in the order in
 * which the config lists them, which must be ascending.
 */
#include "sim/battlegen/rating/DynamicDifficultyDefinitionProvider.h"

#include <algorithm>

#include "combat/schemas/shared/Range.proto.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/logging/TallowSimLog.h"

namespace GroveNova::DynamicDifficulty {

using namespace TallowSimCoreLib::Game;

namespace {

void LogError(const std::string& message) {
    TallowSimLog::Error(SimLogCategory::System, message, "DynamicDifficultyDefinitionProvider");
}

// Returns the difficulty tier with this number. If there is none, returns the next lower tier, or the lowest
// tier of all. If several tiers have the same number, the last one counts.
const DifficultyTierConfig& FindTier(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty) {
    // One pass finds both candidates, whatever the order of the tiers: for tiers 2, 1, 4 and the
    // number 3, `found` ends at tier 2 and `lowest` at tier 1.
    const DifficultyTierConfig* lowest = nullptr;
    const DifficultyTierConfig* found = nullptr;
    for (const DifficultyTierConfig& tier : config.DifficultyTiers()) {
        const int32_t number = tier.DifficultyTier();
        if (!lowest || number <= lowest->DifficultyTier()) lowest = &tier;
        if (number <= perceivedDifficulty && (!found || number >= found->DifficultyTier())) found = &tier;
    }
    if (found && found->DifficultyTier() != perceivedDifficulty)
        LogError("There is no difficulty tier " + std::to_string(perceivedDifficulty) + "; tier " +
                 std::to_string(found->DifficultyTier()) + " takes its place");
    if (found) return *found;
    // Reached if the number is below that of every tier. Without any tiers, the default instance
    // has no rows, so GetObjectiveDifficulty returns 0.
    return lowest ? *lowest : DifficultyTierConfig::default_instance();
}

// Returns the difficulty for a rating that lies between two tiers. Calculates in single precision, because
// double precision would change some difficulties.
int32_t InterpolateBetweenTiers(int32_t playerRating, const PlayerTierRatingConfig& previousTier,
                                const PlayerTierRatingConfig& tier) {
    const int32_t low = previousTier.SkillRatingRange().Min();
    // The rating is at least `low` and below the next row's minimum, so the divisor is above 0.
    // Between 1000 with difficulty 50 and 1500 with difficulty 100, a rating of 1250 has the share
    // 0.5 and gets 75.
    const float share =
        static_cast<float>(playerRating - low) / static_cast<float>(tier.SkillRatingRange().Min() - low);
    const auto from = static_cast<float>(previousTier.ObjectiveDifficulty());
    const auto to = static_cast<float>(tier.ObjectiveDifficulty());
    return MathUtil::Truncate(from + (to - from) * std::clamp(share, 0.0f, 1.0f));
}

}  // namespace

int32_t DynamicDifficultyDefinitionProvider::GetKValue(const DynamicDifficultyConfig& config,
                                                       int32_t numberOfBattles) {
    int32_t kValue = 0;
    // The last step that applies wins: with K 40 from 0 battles and K 20 from 10 battles, 9
    // battles give 40 and 10 give 20. If no step applies, K is 0 and both rating deltas are 0.
    for (const KValueConfig& step : config.EloFormulaConfig().KValues())
        if (step.MinimumNumberOfBattles() <= numberOfBattles) kValue = step.KValue();
    return kValue;
}

int32_t DynamicDifficultyDefinitionProvider::GetExpectedLosses(const DynamicDifficultyConfig& config,
                                                               int32_t perceivedDifficulty) {
    return FindTier(config, perceivedDifficulty).ExpectedLosses();
}

int32_t DynamicDifficultyDefinitionProvider::GetTempPlayerRatingDelta(const DynamicDifficultyConfig& config,
                                                                      int32_t perceivedDifficulty,
                                                                      int32_t numLossesForBattle) {
    const int32_t lossesLeft = GetExpectedLosses(config, perceivedDifficulty) - numLossesForBattle;
    // The minimum stops a player with losses to spare from getting a higher rating. Two losses
    // where none are expected give -2, times 50, so -100.
    return std::min(0, lossesLeft) * config.TemporaryRatingLossPerAttemptOverExpected();
}

int32_t DynamicDifficultyDefinitionProvider::GetObjectiveDifficulty(const DynamicDifficultyConfig& config,
                                                                    int32_t perceivedDifficulty,
                                                                    int32_t playerRating) {
    const auto& rows = FindTier(config, perceivedDifficulty).Values();
    if (rows.empty()) {
        LogError("No mapping for difficulty tier " + std::to_string(perceivedDifficulty) +
                 " for player rating " + std::to_string(playerRating));
        return 0;
    }
    const int32_t rating = ClampToEloRange(config, playerRating);
    if (rating <= rows[0].SkillRatingRange().Min()) return rows[0].ObjectiveDifficulty();
    // A rating equal to a row's minimum goes on to the next interval, where its share is 0, or
    // past the loop to the last row.
    for (int i = 1; i < rows.size(); ++i)
        if (rating < rows[i].SkillRatingRange().Min())
            return InterpolateBetweenTiers(rating, rows[i - 1], rows[i]);
    // From the last row's minimum upward, the difficulty no longer grows.
    return rows[rows.size() - 1].ObjectiveDifficulty();
}

// Takes 64 bits so that a caller can pass a sum that does not fit in 32 bits.
int32_t DynamicDifficultyDefinitionProvider::ClampToEloRange(const DynamicDifficultyConfig& config,
                                                             int64_t rating) {
    const Range& range = config.EloFormulaConfig().EloRange();
    if (rating < range.Min()) return range.Min();
    return static_cast<int32_t>(std::min<int64_t>(rating, range.Max()));
}

}  // namespace GroveNova::DynamicDifficulty
