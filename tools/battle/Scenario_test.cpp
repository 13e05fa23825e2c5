#include "tools/battle/Scenario.h"

#include <gmock/gmock.h>
#include <google/protobuf/util/json_util.h>

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/AuthoredData.h"
#include "tools/battle/Scenario_testing.h"

namespace {

class ScenarioTest : public TestFolder {
  protected:
    Scenario Read(const std::string& text) const { return ReadScenario(Write("scenario.json", text)); }
};

TEST_F(ScenarioTest, IsReadBackAsItWasWritten) {
    const Scenario scenario = Read(R"({
        "Init": {"GameState": {"BattleData": {"BattleId": "b"}, "SimState": {"CurrentTick": 5}}},
        "Seed": 123456789012,
        "Inputs": [{"Tick": 7, "MovePlantMessage": {"UnitInstanceId": 52, "GridCellRow": 4}}]
    })");
    EXPECT_EQ(scenario.Init->ShortDebugString(),
              R"(GameState { BattleData { BattleId: "b" } SimState { seed: 123456789012 CurrentTick: 5 } })");
    ASSERT_EQ(scenario.Inputs.Messages().size(), 1);
    EXPECT_EQ(scenario.Inputs.Messages()[0].Tick(), 7);
    EXPECT_EQ(scenario.Inputs.Messages()[0].Type(), "MovePlantMessage");

    const Scenario again = Read(ToJson(scenario));
    EXPECT_EQ(again.Init->DebugString(), scenario.Init->DebugString());
    EXPECT_EQ(again.Inputs.DebugString(), scenario.Inputs.DebugString());
}

TEST_F(ScenarioTest, ReadsTheDatabaseAsBinaryAndAsJson) {
    const CombatDatabase database =
        TallowSimCoreLib::Game::AuthoredData::Read(TallowSimCoreLib::Game::kFixtureFolder);
    std::string json;
    ASSERT_TRUE(google::protobuf::util::MessageToJsonString(database, &json).ok());
    Write("fixture.json", "\n" + json);
    EXPECT_EQ(Read(R"({"Battle": 1, "Database": "fixture.json"})").Init->DebugString(),
              Read(R"({"Battle": 1, "Database": "fixture.bin"})").Init->DebugString());
}

TEST_F(ScenarioTest, TellsWhatWasLeftOutOfTheDatabase) {
    CombatDatabase database =
        TallowSimCoreLib::Game::AuthoredData::Read(TallowSimCoreLib::Game::kFixtureFolder);
    auto& battle = (*database.MutableWaveDatabase()->MutableBattles())[0];
    (*battle.MutablePreSpawnedUnits())[0].SetRow(12);
    Write("lane12.bin", database.SerializeAsString());
    const Scenario scenario = Read(R"({"Database": "lane12.bin", "Battle": 1})");
    ASSERT_EQ(scenario.LeftOut.size(), 1u);
    EXPECT_EQ(scenario.LeftOut[0].ToString(),
              "BattleElementaryDefinition 1: PreSpawnedUnits[0].Row 12 is not a lane (0 to 4)");
}

TEST_F(ScenarioTest, AHigherDifficultyBringsMoreWaves) {
    const auto countWaves = [&](const std::string& difficulty) {
        const Scenario scenario =
            Read(R"({"Database": "fixture.bin", "Battle": 2, "Seed": 1, "Difficulty": )" + difficulty + "}");
        return scenario.Init->GameDefinition().GeneratedStageData().Waves().size();
    };
    EXPECT_GT(countWaves("200"), countWaves("0"));
}

TEST_F(ScenarioTest, TellsInOneLineWhatIsWrong) {
    const std::pair<std::string, const char*> cases[] = {
        {R"({"Init": )" + std::string(200'000, '[') + std::string(200'000, ']') + "}", "is nested more than"},
        {"{\"Battle\": 1,", "parse error at line 1"},
        {"[]", "is not a JSON object"},
        {R"({"Battle": 1, "Sead": 2})", R"(unknown entry "Sead")"},
        {R"({})", R"(needs either "Battle")"},
        {R"({"Battle": 1, "Init": {}})", R"(needs either "Battle")"},
        {R"({"Battle": "1"})", R"("Battle" must be a whole number)"},
        {R"({"Battle": 4294967297})", R"("Battle" must be a whole number up to 2147483647)"},
        {R"({"Battle": 12345})", "there is no battle 12345"},
        {R"({"Battle": 1, "Database": "nowhere.bin"})", "nowhere.bin: can't be read"},
        {R"({"Init": {"GameStatus": {}}})", "GameStatus"},
        {R"({"Init": {"GameDefinition": {"Units": [{"Id": 4, "Behaviors": [{"Abilities": [{"Id": 9}]}]}]}}})",
         "9 is not the id of an ability"},
        {R"({"Init": {}, "Difficulty": 75})", R"("Difficulty" goes with "Battle")"},
        {R"({"Battle": 1001, "Inputs": {}})", R"("Inputs" is not a list)"},
        {R"({"Battle": 1001, "Inputs": [{"Tick": 3}]})", "every input is"},
        {R"({"Battle": 1001, "Inputs": [{"Tick": 3, "FlyMessage": {}}]})",
         R"(there is no input "FlyMessage")"},
        {R"({"Battle": 1001, "Inputs": [{"Tick": 3, "MovePlantMessage": {"Row": 1}}]})",
         "MovePlantMessage\": Row"},
        {R"({"Battle": 1001, "Inputs": [{"Tick": -3, "CollectSunMessage": {}}]})",
         "before the battle starts"},
    };
    for (const auto& [text, problem] : cases) {
        try {
            Read(text);
            ADD_FAILURE() << text;
        } catch (const std::exception& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(problem));
            EXPECT_EQ(std::string(error.what()).find('\n'), std::string::npos) << error.what();
        }
    }
    EXPECT_THROW(ReadScenario("no/such/file"), std::invalid_argument);
    EXPECT_THROW(ReadRecord(Write("record", "{}")), std::invalid_argument);
    EXPECT_THROW(ReadRecord(Write("record", "")), std::invalid_argument);
}

}  // namespace
