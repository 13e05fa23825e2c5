#include "tools/battle/BattlePlayer.h"

#include <gmock/gmock.h>

#include <sstream>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "sim/core/battle/CombatFixtures_testing.h"
#include "sim/core/battle/PlayedBattles_testing.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/runtime/UnitId.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"
#include "tools/battle/SaveCheck.h"
#include "tools/battle/Scenario_testing.h"

namespace {

using namespace TallowSimCoreLib;
using testing::EndsWith;
using testing::HasSubstr;

// Battle 1 of the fixture with a few more units, so that much happens at the same time.
constexpr const char* kScenario = R"({"Database": "fixture.bin", "Battle": 1, "Seed": 1, "Inputs": [
    {"Tick": 5, "CheatSpawnUnitMessage": {"UnitId": 101, "Level": 2, "GridCellRow": 2, "GridCellColumn": 3}},
    {"Tick": 9, "CheatSpawnUnitMessage": {"UnitId": 201, "Level": 1, "GridCellRow": 2, "GridCellColumn": 7}},
    {"Tick": 50, "CheatSpawnOnBoardPlantFoodBoostMessage": {}},
    {"Tick": 70, "MovePlantMessage": {"UnitInstanceId": 52, "GridCellRow": 2, "GridCellColumn": 2}}
]})";

class BattlePlayerTest : public TestFolder {
  protected:
    static std::string Play(Scenario scenario, const Options& options = {}, bool isFine = true) {
        std::ostringstream out;
        EXPECT_EQ(BattlePlayer(std::move(scenario), options, out).Play(), isFine);
        return out.str();
    }

    const Scenario crowdedBattle = ReadScenario(Write("crowded.json", kScenario));
};
using BattleHash = BattlePlayerTest;
using SaveCheck = BattlePlayerTest;

TEST_F(BattleHash, DoesNotDependOnWhetherABattleIsSavedAllTheTime) {
    const std::string summary = Play(crowdedBattle, {.IsQuiet = true});
    EXPECT_THAT(summary, testing::StartsWith("won, "));
    EXPECT_EQ(Play(crowdedBattle, {.IsQuiet = true, .IsChecked = true}), summary);
}

TEST_F(BattleHash, AndEventsAreTheSameInAReplay) {
    const std::filesystem::path record = folder / "record";
    const std::string events = Play(crowdedBattle, {.Record = record});
    EXPECT_THAT(events, HasSubstr("70 Plant moved"));
    EXPECT_EQ(Play(ReadRecord(record)), events);
}

TEST_F(BattleHash, OfEveryKindOfCombatSurvivesSavingAndReplaying) {
    const Scenario mixedBattle = {.Init = CombatFixtures::CreateMixedBattle(), .Inputs = {}};
    const std::filesystem::path record = folder / "record";
    const std::string events = Play(mixedBattle, {.Record = record});
    EXPECT_EQ(Play(ReadRecord(record)), events);
    EXPECT_THAT(events, EndsWith(Play(mixedBattle, {.IsQuiet = true, .IsChecked = true})));
}

TEST_F(BattlePlayerTest, SavesAScenarioThatContinuesTheBattle) {
    const std::filesystem::path file = folder / "rest.json";
    const std::string whole = Play(crowdedBattle, {.Save = file, .SaveTick = 60});
    const std::string rest = Play(ReadScenario(file));
    EXPECT_THAT(rest, HasSubstr("70 Plant moved"));
    EXPECT_THAT(rest, testing::Not(HasSubstr("CheatSpawn")));
    const auto lastTick = [](const std::string& events) {
        const size_t line = events.rfind(" Sim ended");
        return events.substr(events.rfind('\n', line), line - events.rfind('\n', line));
    };
    EXPECT_EQ(lastTick(rest), lastTick(whole));

    EXPECT_THAT(Play(crowdedBattle, {.Save = file, .SaveTick = 60, .Until = 10, .IsQuiet = true}, false),
                HasSubstr("There was no tick 60 to save\nunfinished, 10 ticks, "));
}

TEST_F(SaveCheck, PassesThroughoutWholeBattles) {
    constexpr int32_t kTicksBetweenChecks = 7;  // not 1, because each check starts two battles
    for (FixtureBattle fixture : {FixtureBattle::Won, FixtureBattle::Lost, FixtureBattle::Boss,
                                  FixtureBattle::ArenaFirstStage, FixtureBattle::ArenaSecondStage}) {
        const PlayedBattle played = PlayFixtureBattle(fixture);
        const auto battle = TallowSimCoreLib::Game::TallowSim::CreateTallowContext();
        battle->QueueMessages(played.Inputs);
        while (battle->IsActive()) {
            battle->RunUpdate(TallowSimTime::TickIntervalTimeSpan * kTicksBetweenChecks);
            ASSERT_EQ(FindDifferenceAfterSaving(*battle, played.Init), "")
                << static_cast<int>(fixture) << " at tick " << battle->CurrentTick();
        }
    }
}

TEST_F(BattlePlayerTest, WritesTheRecordOfABattleThatThrows) {
    auto init = std::make_shared<GameInitMessage>(*CreateFixtureBattle(FixtureBattle::Lost));
    init->MutableGameDefinition()->MutableGlobalParameters()->SetAntiStallingZombieId(999);
    const Options options = {.Record = folder / "record", .IsQuiet = true};
    EXPECT_THROW(Play({init, {}}, options), MissingUnitDefinitionException);
    EXPECT_THAT([&] { ReadRecord(options.Record); },
                testing::ThrowsMessage<std::exception>(testing::HasSubstr("999 is not the id of a unit")));
}

TEST_F(SaveCheck, PassesWhileThePlayerPlants) {
    auto init = std::make_shared<GameInitMessage>(*crowdedBattle.Init);
    GameInitState& state = *init->MutableGameState();
    state.MutableResources()->SetStartingSun(100);
    UnitInstance& packet = *state.MutableLoadoutData()->MutablePlantLoadout()->Add();
    packet.SetUnitId(101);
    packet.SetLevel(3);
    LoadoutPlantData& instantUse = *state.MutableInstantUseLoadoutData()->MutablePlants()->Add();
    instantUse.SetUnitId(101);
    instantUse.SetUses(2);

    const auto battle = TallowSimCoreLib::Game::TallowSim::CreateTallowContext();
    battle->SendMessage(init);
    battle->Send(MessageFactory::Create<PlaceLoadoutUnitMessage>(0, GridCell{1, 1}));
    battle->Send(MessageFactory::Create<SpawnInstantUsePlantMessage>(101, GridCell{1, 1}));
    EXPECT_EQ(battle->ValidatePlaceLoadoutUnit(0, {1, 2}), TallowSimErrorCode::UnitOnCooldown);
    EXPECT_EQ(FindDifferenceAfterSaving(*battle, init), "");
}

TEST_F(SaveCheck, NamesTheEntityAndTheComponentThatChanged) {
    const auto battle = TallowSimCoreLib::Game::TallowSim::CreateTallowContext();
    battle->SendMessage(crowdedBattle.Init);
    EXPECT_EQ(FindDifferenceAfterSaving(*battle, crowdedBattle.Init), "");

    GameInitMessage other = *crowdedBattle.Init;
    other.MutableGameDefinition()->MutableResources()->SetPlantFoodUsesMax(77);
    EXPECT_THAT(
        FindDifferenceAfterSaving(*battle, std::make_shared<GameInitMessage>(other)),
        testing::AllOf(testing::StartsWith("ResourceBanks, ResourceBanks: {"), HasSubstr("Max: 7700")));
}

}  // namespace
