/*
 * Reads and changes the score records inside the battle's ScoringComponent. InitializeScoreSystem
 * creates that component, so it must start first.
 */
#include "sim/core/scoring/ScoreModel.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "simcore/components/ScoringComponent.proto.h"

namespace TallowSimCoreLib::Game {

// The reference points into the component, so changes through it take effect at once.
ScoringRecords& ScoreModel::GetRecords(GameContext& context) {
    return *context.Unique<ScoringComponent>().MutableScoringRecords();
}

void ScoreModel::AddScore(GameContext& context, int32_t score) {
    ScoringRecords& records = GetRecords(context);
    records.SetTotalScore(records.TotalScore() + score);
    // Carries the new total, not the points added.
    context.Output.Dispatch(ScoreValueChangedEventArgs{records.TotalScore()});
}

}  // namespace TallowSimCoreLib::Game
