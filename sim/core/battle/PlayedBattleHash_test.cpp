/*
 * Plays the fixture battles, compares each final state hash with a fixed number, and expects a
 * replay of the recorded inputs to give the same events and the same hash. The list of required
 * events shows that a battle still reaches what it is there to exercise, which a hash alone would
 * not tell. The second test looks at a stage that starts from the saved end of the stage before
 * it.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <vector>

#include "sim/core/battle/PlayedBattles_testing.h"
#include "sim/core/battle/TallowSim.h"

namespace TallowSimCoreLib::Game {

namespace {

// If you change battles on purpose, update these hashes. This test runs with every compiler, because the
// hashes must not depend on the compiler.
TEST(BattleHash, OfPlayedBattlesIsTheSameEverywhereAndInTheirReplays) {
    const struct {
        FixtureBattle Fixture;
        uint64_t FinalState;
        std::vector<std::string> Shows;  // events that this battle must raise
    } cases[] = {
        {FixtureBattle::Won,
         6666021880540640191u,
         {"CollectSun", "PlantReclaimed", "PromoteUnit", "SpendPlantFood", "FirstStrikeRolled",
          "UnitPromotedByTacoCharge", "UnitUnstored", "UnitsDetached", "AntiStallingZombieSpawned",
          "SunGenerationStopped", "AllZombiesKilled"}},
        {FixtureBattle::Lost,
         5386246191894074347u,
         {"SunExpiryWarned", "SimObjectMoved", "PointOfLoss", "LossAversionResponse", "GoalReached"}},
        {FixtureBattle::Boss,
         7728258735540395024u,
         {"CellRestrictionChanged", "SunGenerationRateModified", "BossKilled", "FirstStrikeBonusGenerated"}},
        {FixtureBattle::ArenaFirstStage,
         8677997898234157312u,
         {"SymmetryBonusGenerated", "EveryLoadoutUnitUsedBonusGenerated", "AllZombiesKilled"}},
        {FixtureBattle::ArenaSecondStage,
         16831835421205478562u,
         {"AllZombiesKilled", "ElementalBonusGenerated", "HerdingBonusGenerated", "EnduranceBonusGenerated",
          "QuickWinBonusGenerated", "LaneDefenseBonusGenerated"}},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(static_cast<int>(expected.Fixture));
        const PlayedBattle played = PlayFixtureBattle(expected.Fixture);
        // Each logged event starts with its tick and its name, so the spaces around the name make
        // it match as a whole word.
        for (const std::string& event : expected.Shows)
            EXPECT_NE(played.Events.find(" " + event + " "), std::string::npos) << event;
        EXPECT_EQ(played.FinalState, expected.FinalState);

        const PlayedBattle replayed = Replay(played);
        // On a mismatch, EXPECT_EQ would print both complete logs.
        EXPECT_TRUE(replayed.Events == played.Events);
        EXPECT_EQ(replayed.FinalState, played.FinalState);
    }
}

TEST(NextStage, StartsWithOneWaitingDefensePlantAndOneUnitForEachIncline) {
    const auto battle = TallowSim::CreateTallowContext();
    battle->SendMessage(CreateFixtureBattle(FixtureBattle::ArenaSecondStage));
    // No update runs, so these are the entities right after the start. The one incline belongs to
    // column 8, which the board of the first stage sets and its saved state hands on.
    const auto entities = battle->GetEntities();
    EXPECT_EQ(std::ranges::count_if(entities, &GameEntity::Has<InstantDefenseUnitComponent>), 1);
    EXPECT_EQ(std::ranges::count_if(entities, &GameEntity::Has<InclineComponent>), 1);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
