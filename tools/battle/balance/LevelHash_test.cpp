#include <gtest/gtest.h>

#include <list>

#include "content/CombatContent.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "tools/battle/balance/LevelRun.h"
#include "tools/battle/SaveCheck.h"

namespace Balance {
namespace {

// Compares the hash of each battle with the hash of its replay, not with a stored hash, so that tuning a
// level changes no test.
TEST(LevelHash, IsTheSameInAReplayWithoutTheOtherBattlesAndSavesLoseNothing) {
    constexpr int32_t kTicksBetweenSaves = 499;
    const auto data = LoadCombatContent();
    std::list<LevelRun> runs;
    for (const int32_t id : ListLevels(*data))
        runs.emplace_back(data, id, 1, kPerfect);
    for (bool isAnyRunning = true; std::exchange(isAnyRunning, false);) {
        for (LevelRun& run : runs) {
            if (!run.Step()) continue;
            isAnyRunning = true;
            if (run.Battle().CurrentTick() % kTicksBetweenSaves != 0) continue;
            ASSERT_EQ(FindDifferenceAfterSaving(run.Battle(), run.Start()), "")
                << run.Start()->GameState().BattleData().BattleId() << " at " << run.Battle().CurrentTick();
        }
    }

    for (LevelRun& run : runs) {
        SCOPED_TRACE(run.Start()->GameState().BattleData().BattleId());
        EXPECT_TRUE(run.IsWon());
        const auto replay = TallowSimCoreLib::Game::TallowSim::CreateTallowContext();
        replay->QueueMessages(run.Inputs());
        replay->RunUpdate(TallowSimCoreLib::Game::TallowSimTime::TickIntervalTimeSpan *
                          (run.Battle().CurrentTick() + 1));
        EXPECT_EQ(replay->GetStateHash(), run.Battle().GetStateHash());
    }
}

}  // namespace
}  // namespace Balance
