#pragma once

#include "combat/schemas/shared/DynamicDifficulty.proto.h"

// Reads the DynamicDifficultyConfig, which has the settings for the player's rating. Each battle names a
// difficulty tier. If the config does not have this tier, the next lower tier in the config is used, or else
// its lowest tier.
namespace GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider {

int32_t GetKValue(const DynamicDifficultyConfig& config, int32_t numberOfBattles);

int32_t GetExpectedLosses(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty);

// Returns the change to the player's rating for the next attempt. The change is negative if the battle was
// lost more often than expected, otherwise 0.
int32_t GetTempPlayerRatingDelta(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty,
                                 int32_t numLossesForBattle);

int32_t GetObjectiveDifficulty(const DynamicDifficultyConfig& config, int32_t perceivedDifficulty,
                               int32_t playerRating);

int32_t ClampToEloRange(const DynamicDifficultyConfig& config, int64_t rating);

}  // namespace GroveNova::DynamicDifficulty::DynamicDifficultyDefinitionProvider
