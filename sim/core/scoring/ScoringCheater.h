/*
 * Declares the cheat that adds a given delta to the score.
 */
#pragma once

#include "sim/core/runtime/GameContext.h"

class CheatModifyScoreMessage;

namespace TallowSimCoreLib::Game::ScoringCheater {

void ModifyScore(GameContext& context, const CheatModifyScoreMessage& message);

}  // namespace TallowSimCoreLib::Game::ScoringCheater
