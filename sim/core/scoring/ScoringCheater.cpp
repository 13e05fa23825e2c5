/*
 * Changes the score by the delta of a cheat message. The message is dispatched first, so the score
 * event that AddScore sends comes after it.
 */
#include "sim/core/scoring/ScoringCheater.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/scoring/ScoreModel.h"
#include "simcore/messages/CheatModifyScoreMessage.proto.h"

namespace TallowSimCoreLib::Game {

void ScoringCheater::ModifyScore(GameContext& context, const CheatModifyScoreMessage& message) {
    context.Output.Dispatch(message);
    ScoreModel::AddScore(context, message.Delta());
}

}  // namespace TallowSimCoreLib::Game
