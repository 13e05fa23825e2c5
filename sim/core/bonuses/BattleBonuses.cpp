#include "sim/core/bonuses/BattleBonuses.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/combat/DamageTypeDatabase.h"
#include "sim/core/combat/DamageTypeModifierCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/scoring/ScoreModel.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/DamageTypeMatchup.h"
#include "simcore/components/KilledComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

int32_t Saturate(int64_t value) {
    return static_cast<int32_t>(
        std::clamp<int64_t>(value, std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max()));
}

int32_t PercentOfNominal(const ScoringRecords& records, int32_t percent) {
    return MathUtil::MultiplyByIntPercent(records.NominalTotalScore(), percent);
}

// Returns the points for `count` things that each pay a percentage of the nominal total score. Calculates in
// 64 bits, because thousandths of a percent overflow 32 bits in ordinary battles.
int32_t PercentMilleOfNominal(const ScoringRecords& records, int32_t count, int32_t percentMilleEach) {
    return Saturate(int64_t{records.NominalTotalScore()} * Saturate(int64_t{count} * percentMilleEach) /
                    100000);
}

// Returns the lane in which the zombie is, or nullopt if it is outside the lanes.
std::optional<int32_t> FindLane(const GameEntity& zombie) {
    const GridCell cell = BoardUtil::GetCellAt(Position::FromComponent(zombie.Get<PositionComponent>()));
    return BoardUtil::IsRowOnBoard(cell) ? std::optional(cell.Row) : std::nullopt;
}

const GameEntity* FindOnlyBoss(GameContext& context) {
    Group& bosses = context.GetGroup(AllOf<BossComponent, UnitComponent>().NoneOf<PreviewZombie>());
    return bosses.Count() == 1 ? bosses.SingleEntity() : nullptr;
}

void TryTrackBossHealthStats(ScoringRecords& records, const GameEntity& boss) {
    if (records.HasFirstStrikeEnded()) return;
    const int32_t maxHealth = StatExtensions::GetCurrentStatValue(boss, MAX_HEALTH_STAT);
    const int32_t removed = maxHealth - StatExtensions::GetCurrentStatValue(boss, HEALTH_STAT);
    records.SetFirstStrikeBossHealthRemoved(records.FirstStrikeBossHealthRemoved() + removed);
    records.SetFirstStrikeBossMaxHealth(records.FirstStrikeBossMaxHealth() + maxHealth);
}

const EnduranceBonusScoreDefinition& EnduranceRules(GameContext& context) {
    return context.ScoringParameters.Definition().EnduranceBonus();
}

// Returns how much of `value` counts for the endurance bonus. `value` is the damage that a plant has taken,
// or the health of a killed plant. The higher the attacker's level, the less of it counts.
int32_t CalculateScaledDamageTaken(GameContext& context, int32_t value, int32_t base, int32_t level) {
    const int32_t percent = EnduranceRules(context).DamagePointsLevelMultiplierPercentForCounterBonus();
    int32_t scaledBase = base;
    for (int32_t step = 1; step < level && scaledBase > 0; ++step) {
        const int32_t next = Saturate(int64_t{scaledBase} * percent / 100);
        if (next == scaledBase) break;
        scaledBase = next;
    }
    return scaledBase != 0 ? Saturate(int64_t{value} * base / scaledBase) : 0;
}

int32_t CountSteps(int32_t total, int32_t step) { return step != 0 ? MathUtil::Divide(total, step) : 0; }

}  // namespace

void ElementalBonus::HandleZombieKilled(GameContext& context, const GameEntity& zombie) {
    const auto* killed = zombie.Find<KilledComponent>();
    if (killed == nullptr) return;
    ScoringRecords& records = ScoreModel::GetRecords(context);
    for (InstanceId killerId : killed->KillerIds()) {
        const GameEntity* killer = UnitFinder::FindPlant(context, killerId);
        if (killer == nullptr) continue;
        const int32_t percent = context.DamageTypes.GetPercentModifier(*killer, zombie);
        if (DamageTypeModifierCalculator::GetMatchup(percent) == DamageTypeMatchup::Effective)
            records.SetElementalMatchupKills(records.ElementalMatchupKills() + 1);
    }
}

void ElementalBonus::Pay(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    const int32_t kills = records.ElementalMatchupKills();
    if (kills < 1) return;

    const int32_t score =
        PercentMilleOfNominal(records, kills, context.ScoringParameters.ElementalBonusPercentMillePerZombie);
    records.SetElementalScoreBonus(score);
    ScoreModel::AddScore(context, score);
    context.Output.Dispatch(ElementalBonusGeneratedEventArgs{kills, score});
}

void HerdingBonus::HandleZombieKilled(GameContext& context, const GameEntity& zombie) {
    if (const auto lane = FindLane(zombie))
        ++(*ScoreModel::GetRecords(context).MutableZombiesDefeatedInEachLane())[*lane];
}

void HerdingBonus::Pay(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    const auto& kills = records.ZombiesDefeatedInEachLane();
    const auto lane = static_cast<int32_t>(std::max_element(kills.begin(), kills.end()) - kills.begin());
    if (kills[lane] < 1) return;

    const int32_t score =
        PercentOfNominal(records, kills[lane] * context.ScoringParameters.HerdingBonusPercentPerZombie);
    records.SetHerdingScoreBonus(score);
    ScoreModel::AddScore(context, score);
    context.Output.Dispatch(HerdingBonusGeneratedEventArgs{lane, kills[lane], score});
}

void LaneDefenseBonus::HandleZombieRemovedFromLane(GameContext& context, const GameEntity& zombie) {
    if (const auto lane = FindLane(zombie))
        ScoreModel::GetRecords(context).MutableLanesDefended()->Set(*lane, false);
}

void LaneDefenseBonus::Pay(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    const auto lanes = static_cast<int32_t>(std::ranges::count(records.LanesDefended(), true));
    if (lanes == 0) return;

    const int32_t score =
        PercentOfNominal(records, lanes * context.ScoringParameters.LaneDefensePercentScoreModifier);
    records.SetLaneDefenseBonus(score);
    ScoreModel::AddScore(context, score);
    context.Output.Dispatch(LaneDefenseBonusGeneratedEventArgs{score, lanes});
}

void FirstStrikeBonus::HandleZombieKilled(GameContext& context, const GameEntity& zombie) {
    if (zombie.Has<BossComponent>()) TryTrackBossHealthStats(ScoreModel::GetRecords(context), zombie);
}

void FirstStrikeBonus::HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload,
                                               const GameEntity& target, int32_t) {
    if (target.Has<PlantComponent>() && !payload.Has<PlantComponent>()) TryEndFirstStrike(context);
}

void FirstStrikeBonus::TryEndFirstStrike(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    const GameEntity* boss = records.HasFirstStrikeEnded() ? nullptr : FindOnlyBoss(context);
    if (boss == nullptr) return;
    TryTrackBossHealthStats(records, *boss);
    records.SetHasFirstStrikeEnded(true);
}

void FirstStrikeBonus::HandleEndOfStage(GameContext& context) {
    if (const GameEntity* boss = FindOnlyBoss(context))
        TryTrackBossHealthStats(ScoreModel::GetRecords(context), *boss);
}

void FirstStrikeBonus::Pay(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    const ScoringParameters& parameters = context.ScoringParameters;
    const int32_t step = parameters.FirstStrikePercentHealthTrackAmount;
    if (records.FirstStrikeBossHealthRemoved() == 0 || records.FirstStrikeBossMaxHealth() == 0 || step == 0)
        return;

    const int32_t removed =
        MathUtil::GetPercent(records.FirstStrikeBossHealthRemoved(), records.FirstStrikeBossMaxHealth());
    const int32_t score =
        PercentOfNominal(records, parameters.FirstStrikePercentScoreModifier * CountSteps(removed, step));
    records.SetFirstStrikeBonus(score);
    ScoreModel::AddScore(context, score);
    context.Output.Dispatch(FirstStrikeBonusGeneratedEventArgs{removed, score});
}

void EnduranceBonus::HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload,
                                             const GameEntity& target, int32_t damage) {
    if (target.Has<ZombieComponent>() || target.Has<ObstacleComponent>() || payload.Has<PlantComponent>())
        return;

    ScoringRecords& records = ScoreModel::GetRecords(context);
    const int32_t points =
        CalculateScaledDamageTaken(context, damage, EnduranceRules(context).DamagePointsBaseForCounterBonus(),
                                   payload.Get<LevelsComponent>().UnitLevel());
    records.SetEnduranceTotalPlantsDamageTaken(records.EnduranceTotalPlantsDamageTaken() + points);
}

void EnduranceBonus::HandlePlantKilled(GameContext& context, const GameEntity& plant) {
    const auto& killed = plant.Get<KilledComponent>();
    if (killed.KilledByOwnFaction()) return;

    ScoringRecords& records = ScoreModel::GetRecords(context);
    const int32_t step = EnduranceRules(context).HealthPointsForCounterPenalty();
    const int32_t health = StatExtensions::GetCurrentStatValue(plant, MAX_HEALTH_STAT);
    const int32_t points = CalculateScaledDamageTaken(context, health, step, killed.KillerLevel()) +
                           step * EnduranceRules(context).PlantKilledAdditionalCounterPenalty();
    records.SetEnduranceTotalPlantsKilledHealth(records.EnduranceTotalPlantsKilledHealth() + points);
}

void EnduranceBonus::Pay(GameContext& context) {
    ScoringRecords& records = ScoreModel::GetRecords(context);
    const EnduranceBonusScoreDefinition& rules = EnduranceRules(context);
    const int32_t gained =
        CountSteps(records.EnduranceTotalPlantsDamageTaken(), rules.DamagePointsBaseForCounterBonus());
    const int32_t lost =
        CountSteps(records.EnduranceTotalPlantsKilledHealth(), rules.HealthPointsForCounterPenalty());
    const int32_t counter = rules.StartingCounter() + gained - lost;

    const int32_t score =
        PercentMilleOfNominal(records, std::max(counter, 0), rules.CounterScoreMultiplierPercentMille());
    records.SetEnduranceScoreBonus(score);
    ScoreModel::AddScore(context, score);
    context.Output.Dispatch(EnduranceBonusGeneratedEventArgs{counter, gained, lost, score});
}

void QuickWinBonus::Pay(GameContext& context) {
    const EndOfLevelScoreDefinition& rules = context.ScoringParameters.Definition().EndOfLevel();
    const int32_t totalMs = TallowSimTime::ConvertTicksToMs(context.TotalRunningTicks());
    const int32_t seconds = (rules.QuickWinTimeInMs() - totalMs) / 1000;
    if (seconds < 1) return;

    ScoringRecords& records = ScoreModel::GetRecords(context);
    const int32_t percent = rules.QuickWinPercentModifier() * seconds / 10;
    const int32_t score = PercentOfNominal(records, percent);
    context.Output.Dispatch(
        QuickWinBonusGeneratedEventArgs{rules.QuickWinTimeInMs(), totalMs, seconds, percent, score});
    records.SetQuickWinScoreBonus(score);
    ScoreModel::AddScore(context, score);
}

}  // namespace TallowSimCoreLib::Game
