/*
 * Plays fixed battles tick by tick and compares the hash of their final state with recorded
 * values, so a change in the outcome is noticed even if the battle is still won. Start creates a
 * context and sends it a battle from the fixture data, always with seed 1. The tests run battles
 * alone, interleaved with others, and with mixed kinds of combat.
 */
#include "sim/battlegen/Battle_testing.h"
#include "sim/core/battle/CombatFixtures_testing.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"

namespace GroveNovaBattleGen {
namespace {

// The results of the fixture's battles. If you change battles on purpose, update these hashes.
struct ExpectedBattle {
    int32_t Id;
    int32_t Difficulty;
    uint64_t FinalState;
};
constexpr ExpectedBattle kFirstBattle{1, 0, 18145236628801546901u};    // one plant shoots at one zombie
constexpr ExpectedBattle kSecondBattle{2, 75, 10525160440871420855u};  // with generated waves

std::unique_ptr<ITallowSimContext> Start(const std::shared_ptr<const CombatData>& data,
                                         const ExpectedBattle& battle) {
    auto context = TallowSim::CreateTallowContext();
    context->SendMessage(
        CreateTrackBattle(data, battle.Id, {.TargetDifficulty = battle.Difficulty, .Seed = 1}));
    return context;
}

// These tests run with every compiler, because the hashes must not depend on the compiler.
TEST(BattleHash, IsTheSameEverywhere) {
    const auto data = LoadFixtureData();
    for (const ExpectedBattle& expected : {kFirstBattle, kSecondBattle}) {
        const auto battle = Start(data, expected);
        EventRecorder<AllZombiesKilledEventArgs> won(battle->Output());
        // The limit of 6000 ticks keeps a battle that does not end from hanging the test.
        while (battle->IsActive() && battle->CurrentTick() < 6000)
            RunTick(*battle);
        // The loop also stops at the tick limit, so this shows that the battle was really won.
        EXPECT_EQ(won.Events.size(), 1u) << expected.Id;
        EXPECT_EQ(battle->GetStateHash(), expected.FinalState) << expected.Id;
    }
}

TEST(BattleHash, DoesNotDependOnOtherBattlesThatRunAtTheSameTime) {
    const auto data = LoadFixtureData();
    std::vector<std::unique_ptr<ITallowSimContext>> battles;
    // Battle i gets 100 - i ticks here, so the first has had 100 and the last only 1. State shared
    // between contexts would make their hashes differ.
    for (int i = 0; i < 100; ++i) {
        battles.push_back(Start(data, kFirstBattle));
        for (auto& battle : battles)
            RunTick(*battle);
    }
    for (auto& battle : battles) {
        while (battle->IsActive())
            RunTick(*battle);
        ASSERT_EQ(battle->GetStateHash(), kFirstBattle.FinalState);
    }
}

TEST(BattleHash, OfEveryKindOfCombatIsTheSameEverywhere) {
    const auto battle = TallowSim::CreateTallowContext();
    // Attached before the battle is sent, so that no event is missed.
    EventRecorder<AllZombiesKilledEventArgs> won(battle->Output());
    battle->SendMessage(CombatFixtures::CreateMixedBattle());
    while (battle->IsActive() && battle->CurrentTick() < 6000)
        RunTick(*battle);
    EXPECT_EQ(won.Events.size(), 1u);
    EXPECT_EQ(battle->GetStateHash(), 9228512123127151608u);
}

}  // namespace
}  // namespace GroveNovaBattleGen
