/*
 * Plays whole battles with the AI. One test records a battle, replays the record without the AI
 * and compares the printed results. The other steps a battle by hand, alternating one tick with
 * one AI update, to check when the AI collects a sun and whether both recorders hear the same
 * number of messages.
 */
#include <gtest/gtest.h>

#include <span>
#include <sstream>

#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "content/CombatContent.h"
#include "sim/ai/HardCodedAi.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/recorders/BucketedMessageAggregator.h"
#include "sim/recorders/MessageAggregator.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "tools/battle/BattlePlayer.h"
#include "tools/battle/Scenario_testing.h"

namespace {

using namespace TallowSimCoreLib;

std::shared_ptr<const GameInitMessage> StartOfLevel(int32_t battleId) {
    // The fixed seed gives each call for a level the same start.
    return GroveNovaBattleGen::CreateTrackBattle(LoadCombatContent(), battleId,
                                                 {.TargetDifficulty = 0, .Seed = 1});
}

using AiHash = TestFolder;

TEST_F(AiHash, ARecordOfTheAiReplaysToTheSameEnd) {
    for (int32_t battleId : {1001, 1009, 1015}) {
        std::ostringstream played, replayed;
        const Options options{.Record = folder / "record", .IsQuiet = true, .HasAi = true},
            replay{.IsQuiet = true};
        // The player is a temporary and is gone at the end of this statement, before the next one
        // reads its record.
        BattlePlayer({.Init = StartOfLevel(battleId)}, options, played).Play();
        // HasAi is not set here, so the AI's moves have to come from the record.
        BattlePlayer(ReadRecord(options.Record), replay, replayed).Play();
        EXPECT_EQ(played.str(), replayed.str());
        // Level 1001 must be won. The other two may also be lost, but must end in one of these
        // ways.
        EXPECT_TRUE(played.str().starts_with("won") || (battleId != 1001 && played.str().starts_with("lost")))
            << played.str();
    }
}

TEST_F(AiHash, TheAiCollectsASkySunOnTimeAndBothRecordersGetAllMessages) {
    const auto start = StartOfLevel(1002);
    Game::UnitDatabase units;
    units.SetDefinitions(start->GameDefinition().Units());
    const auto battle = Game::TallowSim::CreateTallowContext();
    TallowSimAi::AiUpdateHook hook(*battle, start->GameState(), units);
    Messaging::MessageAggregator all;
    Messaging::BucketedMessageAggregator buckets;
    // Both recorders subscribe before the start message is sent, so they hear the same messages
    // from the first one on.
    all.StartListening(*battle);
    buckets.StartListening(*battle);
    battle->SendMessage(start);

    const auto playUntil = [&](const auto& condition) {
        size_t heardBeforeStep = 0;
        // The limit of 900 ticks ends the loop if the condition is never met.
        while (!condition() && battle->CurrentTick() < 900) {
            battle->RunUpdate(Game::TallowSimTime::TickIntervalTimeSpan);
            // Taken between the tick and the AI's update, so the returned span holds just what the
            // last update caused.
            heardBeforeStep = all.AllMessages().size();
            hook.Update(0.4f);
        }
        // The span points into the recorder's list, so it must be used before more messages
        // arrive.
        return std::span(all.AllMessages()).subspan(heardBeforeStep);
    };
    playUntil([&] { return !buckets.SunSpawnedEvents.empty(); });
    // A copy, because the list may move its elements as the battle goes on.
    const auto sun = buckets.SunSpawnedEvents.at(0);
    const int32_t tickOfSun = battle->CurrentTick();
    const auto lastStep = playUntil([&] {
        return std::ranges::count(buckets.CollectSunEvents, sun.InstanceId.IntValue,
                                  [](auto& input) { return input->SunInstanceId(); }) > 0;
    });
    EXPECT_TRUE(sun.FromSky);
    // Accepts 81 or 82 ticks.
    EXPECT_NEAR(battle->CurrentTick() - tickOfSun, 81.5, 0.5);  // 2,700 ms, rounded to ticks
    const auto count = [&](auto isOfKind) { return std::ranges::count_if(lastStep, isOfKind); };
    // As returns null for other kinds, which counts as false.
    EXPECT_GE(count([](const Messaging::RecordedMessage& entry) { return entry.As<CollectSunMessage>(); }),
              1);
    EXPECT_EQ(count([](const Messaging::RecordedMessage& entry) {
                  return entry.As<Messaging::UnitSpawnedEventArgs>();
              }),
              0);

    size_t inBuckets = 0;
// EVENT is defined as INPUT, so the two lists of kinds expand to one sum over all buckets.
#define INPUT(name, ...) inBuckets += buckets.name##Events.size();
#define EVENT INPUT
#include "sim/core/messaging/Events.inc"
#include "sim/core/messaging/Inputs.inc"
#undef EVENT
#undef INPUT
    EXPECT_EQ(inBuckets, all.AllMessages().size());
}

}  // namespace
