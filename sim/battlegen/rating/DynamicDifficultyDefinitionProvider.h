#pragma once

#include "combat/schemas/shared/DynamicDifficulty.proto.h"

// The settings for the player's rating. If the difficulty tier of a battle is missing, the next lower tier is
// used, or the lowest one if there is none below it.
namespace GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider {

int32_t GetKValue(const DynamicDifficultyConfig& config, int32_t numberOfBattles);

int32_t GetExpectedLosses(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty);

// Returns the change to the player's rating for the next attempt. It is negative if the battle was lost more
// often than expected, otherwise 0.
int32_t GetTempPlayerRatingDelta(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty,
                                 int32_t numLossesForBattle);

int32_t GetObjectiveDifficulty(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty,
                               int32_t playerRating);

int32_t ClampToEloRange(const DynamicDifficultyConfig& config, int64_t rating);

}  // namespace GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider
