/*
 * Gives access to the score records and adds points, announcing the new total.
 */
#pragma once

#include "sim/core/runtime/GameContext.h"

class ScoringRecords;

namespace TallowSimCoreLib::Game::ScoreModel {

ScoringRecords& GetRecords(GameContext& context);
void AddScore(GameContext& context, int32_t score);

}  // namespace TallowSimCoreLib::Game::ScoreModel
