#include "sim/core/battle/GameEnder.h"

#include "sim/core/battle/EndOfGameDataTracker.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/scoring/ScoreModel.h"

namespace TallowSimCoreLib::Game {

void GameEnder::EndGame(GameContext& context, GameEndType) {
    if (context.EndOfGameDataTracker.HasEnded) return;
    context.EndOfGameDataTracker.HasEnded = true;
    context.Output.Dispatch(SimEndedEventArgs{ScoreModel::GetRecords(context)});
}

}  // namespace TallowSimCoreLib::Game
