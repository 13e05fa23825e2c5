#include "sim/core/ending/GameEnder.h"

#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/scoring/ScoreModel.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace TallowSimCoreLib::Game {

void GameEnder::EndGame(GameContext& context, GameEndType endType) {
    if (context.EndOfGameDataTracker.HasEnded) return;
    context.EndOfGameDataTracker.HasEnded = true;
    // Ends the protection that running abilities give to their units. The next stage begins with the same
    // units, but without their running abilities, so nothing would end the protection there.
    if (endType == GameEndType::Win) AbilityLifecycleUtil::StopAllProtectingAbilities(context);
    BonusController::HandleEndOfStage(context, endType);
    context.Output.Dispatch(SimEndedEventArgs{ScoreModel::GetRecords(context)});
}

void GameEnder::CheatWinGame(GameContext& context, const CheatWinGameMessage& message) {
    context.Output.Dispatch(message);
    context.Output.Dispatch(CheatWonEventArgs{});
    EndGame(context, GameEndType::Win);
}

void GameEnder::CheatLoseGame(GameContext& context, const CheatLoseGameMessage& message) {
    context.Output.Dispatch(message);
    context.Output.Dispatch(CheatLostEventArgs{});
    EndGame(context, GameEndType::Lose);
}

}  // namespace TallowSimCoreLib::Game
