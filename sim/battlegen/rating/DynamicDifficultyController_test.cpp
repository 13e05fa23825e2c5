#include "sim/battlegen/rating/DynamicDifficultyController.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/Databases_testing.h"
#include "sim/database/Serialization.h"

namespace GroveNova::DynamicDifficulty {
namespace {

using namespace TallowSimCoreLib::Game;

// Battle 1 names no difficulty tier, so it gets the lowest one, tier 1. Battle 2 names tier 3, which does
// not exist, and battle 3 names tier 4, which has no "Values". The expected board strength of battle 1 is
// 1000: 200 for sun, 200 for its plants, 500 for its mowers, and 100 for the rescue.
std::shared_ptr<const CombatData> MakeData(const std::string& more = "{}") {
    CombatDatabase database = MakeSoundDatabase();
    for (const std::string& json : {std::string(R"({
        "Units": [{"Id": 2, "UnitProperties": {"Plant": {"SunCost": 10}}}],
        "WaveDatabase": {"Battles": [
            {"Id": 1, "LawnMowerCharges": 2, "LawnMowerUnitId": 1,
             "PreSpawnedUnits": [{"UnitId": 2}, {"UnitId": 1}, {"UnitId": 2}],
             "Waves": [
                 {"DynamicWave": {"StartTimeInMs": 15000, "DurationInMs": 15000, "TemplateGroupId": 1}},
                 {"StandardWave": {"SpawnTimeInMs": 28000, "UnitSpawns": [
                     {"UnitId": 1, "SpawnDelayInMs": 5000}, {"UnitId": 1}]}},
                 {"StallWave": {"MaximumStallTime": 90000}}]},
            {"Id": 2, "TargetPerceivedDifficulty": 3}, {"Id": 3, "TargetPerceivedDifficulty": 4}],
            "DynamicWaveSpawnTemplateGroups": [{"Id": 1}]},
        "DynamicDifficultyConfig": {
            "BoardStrengthFormulaConfig": {
                "BoardStrengthPerSun": 50, "ExpectedAverageSunGenerationRateInMs": 8000,
                "BoardStrengthPerBoardPlantSunCost": 10, "BoardStrengthPerMower": 250,
                "BoardStrengthPerRescue": 100, "BoardStrengthPerBooster": 300,
                "BoardStrengthPerPreBattleBooster": 70},
            "EloFormulaConfig": {
                "KValues": [{"KValue": 40}, {"MinimumNumberOfBattles": 10, "KValue": 20}],
                "EloRange": {"Min": 500, "Max": 3000}},
            "DifficultyTiers": [
                {"DifficultyTier": 2, "ExpectedLosses": 2, "Values": [{"ObjectiveDifficulty": 7}]},
                {"DifficultyTier": 1, "Values": [
                    {"SkillRatingRange": {"Min": 1000}, "ObjectiveDifficulty": 50},
                    {"SkillRatingRange": {"Min": 1500}, "ObjectiveDifficulty": 100},
                    {"SkillRatingRange": {"Min": 2000}, "ObjectiveDifficulty": 200}]},
                {"DifficultyTier": 4}],
            "TemporaryRatingLossPerAttemptOverExpected": 50}})"),
                                    more})
        database.MergeFrom(MakeDatabase(json));
    DataFaults faults;
    auto data = CombatData::Load(Serialize(database), faults);
    for (const DataFault& fault : faults)
        ADD_FAILURE() << fault.ToString();
    return data;
}

// Returns the state at the end of a battle with this board strength, which must be a multiple of 50. Nothing
// is left on the board, and the player has used the rescue, which is offered when a zombie reaches the
// house.
GameInitState MakeEnd(int32_t boardStrength) {
    GameInitState state;
    state.MutableResources()->SetStartingSun(boardStrength / 50);
    state.MutableResources()->SetNumLossAversionsUsed(1);
    return state;
}

TEST(DynamicDifficulty, DependsOnTheRating) {
    const auto data = MakeData();
    const std::tuple<int32_t, PlayerAbility, int32_t> cases[] = {
        {1, {.Rating = 0}, 50},                     // below the range of ratings
        {1, {.Rating = 1000}, 50},                  //
        {1, {.Rating = 1250}, 75},                  //
        {1, {.Rating = 1999}, 199},                 // 199.8, rounded down
        {1, {.Rating = 2000}, 200},                 //
        {1, {.Rating = 9000}, 200},                 //
        {1, {.Rating = 1350, .NumLosses = 2}, 75},  // two losses more than expected
        {2, {.Rating = 1250}, 7},                   // tier 3 of battle 2 is missing, so tier 2 counts
        {3, {.Rating = 1250}, 0},                   //
        {9, {.Rating = 1250}, 0},                   // battle 9 does not exist
    };
    for (const auto& [battleId, ability, difficulty] : cases)
        EXPECT_EQ(DynamicDifficultyController(data, ability).GetTargetDifficultyForLevel(battleId),
                  difficulty)
            << battleId << ", " << ability.Rating;
}

TEST(DynamicDifficulty, ChangesTheRatingAfterAWin) {
    const auto data = MakeData();
    struct Case {
        int32_t BattleId;
        int32_t BoardStrength;
        PlayerAbility Before;
        int32_t Change;
    };
    const Case cases[] = {
        {1, 1000, {.Rating = 1000}, 0},
        {1, 0, {.Rating = 1000}, -20},
        {1, -500, {.Rating = 1000}, -20},
        {1, 2000, {.Rating = 1000}, 20},
        {1, 2000, {.Rating = 1000, .NumBattlesCompleted = 10}, 10},
        {1, 1000, {.Rating = 1000, .NumLosses = 1}, -40},
        // Battle 2: the first number is for the losses, and the -20 is for the board strength of 0.
        {2, 0, {.Rating = 1000}, 26 - 20},                   // 26.67 for two losses fewer than expected
        {2, 0, {.Rating = 1000, .NumLosses = 3}, -13 - 20},  // -13.33 for one loss more than expected
        {1, 0, {.Rating = 510}, -10},
        {1, 2000, {.Rating = 9000}, -6000},
    };
    for (const auto& [battleId, boardStrength, before, change] : cases) {
        DynamicDifficultyController controller(data, before);
        controller.UpdatePlayerAbilityForWin(battleId, MakeEnd(boardStrength), {});
        EXPECT_EQ(controller.Ability(),
                  (PlayerAbility{before.Rating + change, 0, before.NumBattlesCompleted + 1}))
            << battleId << ", " << boardStrength << ", " << before.Rating;
    }
}

TEST(DynamicDifficulty, CountsALossButKeepsTheRating) {
    DynamicDifficultyController controller(MakeData(), {1000, 4, 12});
    GameInitState end = MakeEnd(500);
    end.MutableResources()->SetNumLossAversionsUsed(0);
    end.MutableInstantDefensePlant()->SetCurrentCharges(1);
    for (int32_t unitId : {1, 2, 99})
        end.MutableBoardState()->MutableUnits()->Add()->SetUnitId(unitId);
    const auto summary = controller.UpdatePlayerAbilityForLoss(1, end, {.InCombat = 1, .PreBattle = 2});
    EXPECT_EQ(summary, (AbilityRatingUpdateSummary{.KValue = 20,
                                                   .BoardStrength = 500 + 100 + 250 + 100 - 300 - 140,
                                                   .ExpectedBoardStrength = 1000,
                                                   .NumberOfAttempts = 5,
                                                   .ExpectedNumberOfAttempts = 1}));
    EXPECT_EQ(controller.Ability(), (PlayerAbility{1000, 5, 12}));
}

TEST(DynamicDifficulty, KeepsThePlayersOwnRatingWhileAnotherRatingIsForced) {
    const PlayerAbility own{1000, 0, 3};
    DynamicDifficultyController controller(MakeData(), own);
    controller.SetPlayerAbilityRatingOverride(2000);
    EXPECT_EQ(controller.GetTargetDifficultyForLevel(1), 200);
    EXPECT_EQ(controller.UpdatePlayerAbilityForWin(1, MakeEnd(0), {}).KValue, 40);
    controller.UpdatePlayerAbilityForLoss(1, MakeEnd(0), {});
    EXPECT_EQ(controller.CurrentPlayerAbilityRating(), 2000);
    EXPECT_EQ(controller.Ability(), own);
    controller.ClearPlayerAbilityRatingOverride();
    EXPECT_EQ(controller.CurrentPlayerAbilityRating(), 1000);
}

TEST(DynamicDifficulty, KeepsTheRatingIfTheDataExpectsNothing) {
    // The expected board strength of battle 5 is 0, because the mower (-100) cancels the rescue (100). The
    // expected number of attempts is 0 too: one more than the expected losses, which are -1.
    const auto data = MakeData(R"({
        "WaveDatabase": {"Battles": [
            {"Id": 5, "TargetPerceivedDifficulty": 3, "LawnMowerCharges": 1, "LawnMowerUnitId": 1}]},
        "DynamicDifficultyConfig": {"BoardStrengthFormulaConfig": {"BoardStrengthPerMower": -100},
                                    "DifficultyTiers": [{"DifficultyTier": 3, "ExpectedLosses": -1}]}})");
    DynamicDifficultyController controller(data, {.Rating = 1000});
    controller.UpdatePlayerAbilityForWin(5, MakeEnd(500), {});
    EXPECT_EQ(controller.Ability().Rating, 1000);
}

}  // namespace
}  // namespace GroveNova::DynamicDifficulty
