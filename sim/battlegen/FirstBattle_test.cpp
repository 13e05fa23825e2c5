#include "sim/battlegen/Battle_testing.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"

namespace GroveNovaBattleGen {
namespace {

// What the authored battle 1 comes to: a plant shoots at the one zombie until it dies.
constexpr uint64_t kFinalState = 7783186303349973819u;

std::unique_ptr<ITallowSimContext> StartFirstBattle(const std::shared_ptr<const CombatData>& data) {
    auto battle = TallowSim::CreateTallowContext();
    battle->SendMessage(CreateTrackBattle(data, 1, {.Seed = 1}));
    return battle;
}

// These run with every compiler. A change of the simulation that is meant to change battles changes the hash.
TEST(BattleHash, OfTheFirstBattleIsTheSameEverywhere) {
    const auto battle = StartFirstBattle(LoadCombatContent());
    EventRecorder<AllZombiesKilledEventArgs> won(battle->Output());
    while (battle->IsActive() && battle->CurrentTick() < 2000)
        RunTick(*battle);
    EXPECT_EQ(won.Events.size(), 1u);
    EXPECT_EQ(battle->GetStateHash(), kFinalState);
}

TEST(BattleHash, DoesNotDependOnBattlesThatRunBeside) {
    const auto data = LoadCombatContent();
    std::vector<std::unique_ptr<ITallowSimContext>> battles;
    for (int i = 0; i < 100; ++i) {
        battles.push_back(StartFirstBattle(data));
        for (auto& battle : battles)
            RunTick(*battle);
    }
    for (auto& battle : battles) {
        while (battle->IsActive())
            RunTick(*battle);
        ASSERT_EQ(battle->GetStateHash(), kFinalState);
    }
}

}  // namespace
}  // namespace GroveNovaBattleGen
