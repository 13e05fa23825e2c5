#pragma once

#include "combat/schemas/shared/DynamicDifficulty.proto.h"

// Reads the settings of the player's rating. A battle whose difficulty tier is not among them goes by the
// next lower one, or else by the lowest.
namespace GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider {

int32_t GetKValue(const DynamicDifficultyConfig& config, int32_t numberOfBattles);

int32_t GetExpectedLosses(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty);

// Changes the rating of a player for the next attempt if the battle was lost more often than expected.
int32_t GetTempPlayerRatingDelta(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty,
                                 int32_t numLossesForBattle);

int32_t GetObjectiveDifficulty(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty,
                               int32_t playerRating);

int32_t ClampToEloRange(const DynamicDifficultyConfig& config, int64_t rating);

}  // namespace GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider
