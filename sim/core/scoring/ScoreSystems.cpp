/*
 * Sets up the score records and pays for killed zombies. InitializeScoreSystem creates the
 * ScoringComponent, which the kill system later changes through ScoreModel, so it must start
 * first. For each kill, the base score from ScoreCalculator is multiplied by the percentage that
 * ScoringParameters gives for the column. The result goes out as an event and into the total, and
 * then the bonuses are told about the kill.
 */
#include "sim/core/scoring/ScoreSystems.h"

#include <algorithm>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/scoring/ScoreCalculator.h"
#include "sim/core/scoring/ScoreModel.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ScoringComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

void InitializeScoreSystem::Start(const GameInitMessage& init) {
    ScoringComponent& scoring = context.SetUnique<ScoringComponent>();
    scoring.SetShouldCheckMovedUnits(true);

    ScoringRecords& records = *scoring.MutableScoringRecords();
    // Copies the saved records into the component, so that the score so far carries over into this
    // battle.
    records = init.GameState().BattleData().ScoringRecords();
    // If a stage is continued, NominalTotalScore already includes the scores of its zombies.
    if (!init.GameState().SimState().HasCurrentWaveState())
        records.SetNominalTotalScore(records.NominalTotalScore() +
                                     ScoreCalculator::CalculateNominalTotalStageScore(
                                         init.GameDefinition().GeneratedStageData(), context.UnitDatabase,
                                         context.Parameters.ZombieScoreByLevelPercentModifier));
    // Fills up a missing or short list to one entry per row, so that it can be indexed by row.
    // Saved entries are kept.
    while (records.ZombiesDefeatedInEachLane().size() < BoardUtil::NumRows)
        records.MutableZombiesDefeatedInEachLane()->Add(0);
    // A lane without a saved entry counts as defended.
    while (records.LanesDefended().size() < BoardUtil::NumRows)
        records.MutableLanesDefended()->Add(true);
    BonusController::SetActiveBonuses(context, init.GameDefinition());
}

ZombieKilledScoreGenerationSystem::ZombieKilledScoreGenerationSystem(GameContext& context)
    : UpdatableSimSystem(context, UnitFinder::GetDeadZombiesThatGenerateScore(context).GetMatcher()) {}

void ZombieKilledScoreGenerationSystem::Update(GameEntity& zombie) {
    const int32_t column =
        BoardUtil::GetCellAt(Position::FromComponent(zombie.Get<PositionComponent>())).Column;
    // The clamp keeps one column beyond each edge: -1 for all positions to the left of the board
    // and NumCols for all to the right. The far-right bonus needs this NumCols, so clamping to the
    // last real column would disable it.
    const ZombieDeathDetails details = {.ZombieId = zombie.Id(),
                                        .BaseScore = ScoreCalculator::CalculateZombieBaseScore(
                                            *zombie.Definition, zombie.Get<LevelsComponent>().UnitLevel(),
                                            context.Parameters.ZombieScoreByLevelPercentModifier),
                                        .ColumnIndex = std::clamp(column, -1, BoardUtil::NumCols)};

    const ScoreMultiplier multiplier =
        context.ScoringParameters.CalculateMultiplierForZombie(details.ColumnIndex);
    // A column without any bonus has 0 percent, not 100, so a kill there is worth nothing.
    const int32_t delta =
        MathUtil::MultiplyByIntPercent(details.BaseScore, multiplier.TotalMultiplierPercent());
    if (delta > 0) {
        // Goes out before the total changes, so listeners get the details of the kill before the
        // new total.
        context.Output.Dispatch(ZombieKilledScoreBonusGeneratedEventArgs{delta, details, multiplier});
        ScoreModel::AddScore(context, delta);
    }
    // Also runs if the kill gave no points, because the bonuses have their own rules for kills.
    BonusController::HandleZombieKilled(context, zombie);
}

}  // namespace TallowSimCoreLib::Systems
