/*
 * Passes battle events on to the score bonuses that are active. A constant table pairs each bonus
 * type with its functions for each kind of event, and one template walks the active list and calls
 * the entries that are set. SetActiveBonuses fills that list in the scoring parameters, so it has
 * to run before events are reported: with an empty list the Handle functions do nothing. A new
 * bonus for an existing kind of event needs only a new row in the table.
 */
#include "sim/core/bonuses/BonusController.h"

#include <vector>

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/bonuses/BattleBonuses.h"
#include "sim/core/bonuses/LayoutBonuses.h"
#include "sim/core/scoring/ScoringParameters.h"
#include "sim/core/values/GlobalGameParameters.h"

namespace TallowSimCoreLib::Game {

namespace {

// One row of the table. A null pointer means that the bonus ignores that occasion. Rows must name
// the fields in the order in which they are declared here, because designated initializers require
// it.
struct BonusRule {
    using Occasion = void (*)(GameContext&);
    using UnitOccasion = void (*)(GameContext&, const GameEntity& unit);

    ScoreBonusType Type;
    UnitOccasion PlantSpawned = nullptr;
    UnitOccasion PlantKilled = nullptr;
    UnitOccasion ZombieKilled = nullptr;
    UnitOccasion ZombieRemovedFromLane = nullptr;
    void (*DamageDealt)(GameContext&, const GameEntity& payload, const GameEntity& target,
                        int32_t damage) = nullptr;
    Occasion ShovelUsed = nullptr;
    Occasion UnitsMoved = nullptr;
    Occasion EndOfStage = nullptr;
    Occasion EndOfBattle = nullptr;
};

// Says for each type of bonus which functions to call, and when. A battle without a game mode has all these
// bonuses, in this order. ScoreBonusTypeClose and ScoreBonusTypePorchSave are not listed because they pay
// nothing.
constexpr BonusRule kBonusRules[] = {
    {.Type = ScoreBonusTypeElemental,
     .ZombieKilled = ElementalBonus::HandleZombieKilled,
     .EndOfBattle = ElementalBonus::Pay},
    {.Type = ScoreBonusTypeHerding,
     .ZombieKilled = HerdingBonus::HandleZombieKilled,
     .EndOfBattle = HerdingBonus::Pay},
    {.Type = ScoreBonusTypeEndurance,
     .PlantKilled = EnduranceBonus::HandlePlantKilled,
     .DamageDealt = EnduranceBonus::HandleDamageDealtToUnit,
     .EndOfBattle = EnduranceBonus::Pay},
    {.Type = ScoreBonusTypeSymmetry, .UnitsMoved = LayoutBonuses::CheckColumnsForSymmetry},
    {.Type = ScoreBonusTypeFirstStrike,
     .ZombieKilled = FirstStrikeBonus::HandleZombieKilled,
     .DamageDealt = FirstStrikeBonus::HandleDamageDealtToUnit,
     .ShovelUsed = FirstStrikeBonus::TryEndFirstStrike,
     .EndOfStage = FirstStrikeBonus::HandleEndOfStage,
     .EndOfBattle = FirstStrikeBonus::Pay},
    {.Type = ScoreBonusTypeQuickWin, .EndOfBattle = QuickWinBonus::Pay},
    {.Type = ScoreBonusTypeEveryLoadoutUnitUsed, .PlantSpawned = LayoutBonuses::CheckEveryLoadoutUnitUsed},
    {.Type = ScoreBonusTypePlantInEveryColumn, .UnitsMoved = LayoutBonuses::CheckPlantInEveryColumn},
    {.Type = ScoreBonusTypeLaneDefense,
     .ZombieRemovedFromLane = LaneDefenseBonus::HandleZombieRemovedFromLane,
     .EndOfBattle = LaneDefenseBonus::Pay},
};

constexpr int32_t kLastStageIndex = 1;

// Takes the occasion as a pointer to a field of BonusRule, so one loop serves all occasions,
// whatever their parameters. A type without a row in the table is skipped silently, and a type
// that is listed twice is called twice.
template <class Handler, class... Arguments>
void TellBonuses(GameContext& context, Handler BonusRule::* occasion, const Arguments&... arguments) {
    // Runs directly over the list in the context, so a bonus function must not change that list
    // while it is being called.
    for (int32_t type : context.ScoringParameters.ActiveBonuses)
        for (const BonusRule& rule : kBonusRules)
            if (rule.Type == type && rule.*occasion != nullptr) (rule.*occasion)(context, arguments...);
}

}  // namespace

void BonusController::SetActiveBonuses(GameContext& context, const GameSimDefinition& definition) {
    std::vector<int32_t>& active = context.ScoringParameters.ActiveBonuses;
    const auto& enabled = definition.GameModeConfig().EnabledBonuses();
    // Replaces the previous content, so a second call does not add to the first.
    active.assign(enabled.begin(), enabled.end());
    // A game mode with an empty list turns all bonuses off. Only a missing game mode gives the
    // full table.
    if (definition.HasGameModeConfig()) return;
    for (const BonusRule& rule : kBonusRules)
        active.push_back(rule.Type);
}

void BonusController::HandlePlantSpawned(GameContext& context, const GameEntity& plant) {
    TellBonuses(context, &BonusRule::PlantSpawned, plant);
}

void BonusController::HandlePlantKilled(GameContext& context, const GameEntity& plant) {
    TellBonuses(context, &BonusRule::PlantKilled, plant);
}

void BonusController::HandleZombieKilled(GameContext& context, const GameEntity& zombie) {
    TellBonuses(context, &BonusRule::ZombieKilled, zombie);
}

void BonusController::HandleZombieRemovedFromLane(GameContext& context, const GameEntity& zombie) {
    TellBonuses(context, &BonusRule::ZombieRemovedFromLane, zombie);
}

void BonusController::HandleDamageDealtToUnit(GameContext& context, const GameEntity& payload,
                                              const GameEntity& target, int32_t damage) {
    TellBonuses(context, &BonusRule::DamageDealt, payload, target, damage);
}

void BonusController::HandleShovelUsed(GameContext& context) { TellBonuses(context, &BonusRule::ShovelUsed); }

void BonusController::HandleUpdateWhenUnitsMoved(GameContext& context) {
    TellBonuses(context, &BonusRule::UnitsMoved);
}

void BonusController::HandleEndOfStage(GameContext& context, GameEndType endType) {
    // Comes before the payment, so a bonus that finishes its count at the end of the stage, as
    // first strike can, has done so when its Pay function runs.
    TellBonuses(context, &BonusRule::EndOfStage);
    // A win at stage index 0 pays nothing yet, and neither does a loss at index 1.
    if (endType == GameEndType::Win && context.Parameters.CurrentStageIndex == kLastStageIndex)
        TellBonuses(context, &BonusRule::EndOfBattle);
}

}  // namespace TallowSimCoreLib::Game
