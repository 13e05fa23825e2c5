/*
 * Runs battles written as JSON through the generator and compares the stage and the report with
 * expected values. Load merges the JSON into a base database, Generate plays its first battle
 * through GenerateStage, and Describe flattens the stage into one string for each wave. Further
 * tests cover the templates that a group selects, the choice among solutions, the limit on
 * templates and the cascade data of CreateTrackBattle. Results with a seed depend on the exact
 * sequence of random draws, so a reordered draw or sort changes them.
 */
#include "sim/battlegen/BattleGenerator.h"

#include <gmock/gmock.h>

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/database/Databases_testing.h"
#include "sim/database/Serialization.h"

namespace GroveNovaBattleGen {
namespace {

using namespace TallowSimCoreLib::Game;
using testing::ElementsAre;

// Loads the combat data in json, together with the zombies 1 to 3.
std::shared_ptr<const CombatData> Load(const std::string& json) {
    // Only the zombies 2 and 3 are added below, so unit 1 has to come from this base database. The
    // caller's JSON is merged last.
    CombatDatabase database = MakeSoundDatabase();
    database.MergeFrom(MakeDatabase(R"({"Units": [{"Id": 2, "UnitProperties": {"Zombie": {}}},
                                                 {"Id": 3, "UnitProperties": {"Zombie": {}}}]})"));
    database.MergeFrom(MakeDatabase(json));
    DataFaults faults;
    auto data = CombatData::Load(Serialize(database), faults);
    // ADD_FAILURE does not stop the test, so one run lists each fault in the JSON.
    for (const DataFault& fault : faults)
        ADD_FAILURE() << fault.ToString();
    return data;
}

BattleGeneratorResults Generate(const CombatData& data, const BattleGenerator& generator,
                                const BattleGeneratorParameters& parameters) {
    // The battle is read from data, so data should be the same object that the generator was built
    // with.
    return generator.GenerateStage(data.Database().WaveDatabase().Battles()[0], parameters);
}
BattleGeneratorResults Generate(const std::string& json, const BattleGeneratorParameters& parameters) {
    const auto data = Load(json);
    return Generate(*data, BattleGenerator(data), parameters);
}

std::string Describe(const BattleGeneratedSpawnData& spawn) {
    // Level, time and drop table are left out if they are 0, so an expected text without them also
    // checks that they are 0.
    std::string text = " unit " + std::to_string(spawn.UnitId());
    if (spawn.UnitLevel()) text += " level " + std::to_string(spawn.UnitLevel());
    if (spawn.SpawnTimeInMs()) text += " +" + std::to_string(spawn.SpawnTimeInMs());
    if (spawn.DropTableId()) text += " drops " + std::to_string(spawn.DropTableId());
    const BattleGeneratedSpawnLaneData& lane = spawn.SpawnLaneData();
    if (lane.HasUnitCount()) return text + " lane by units " + std::to_string(lane.UnitCount().LaneOffset());
    if (lane.HasUnitTagCount()) return text + " lane by tag " + std::to_string(lane.UnitTagCount().TagId());
    // Also reached if no lane kind is set, which then reads as lane 0.
    return text + " lane " + std::to_string(lane.Specific().LaneIndex());
}

std::vector<std::string> Describe(const BattleGeneratedStage& stage) {
    std::vector<std::string> texts;
    for (const BattleGeneratedWave& wave : stage.Waves()) {
        if (wave.HasStallWave()) {
            texts.push_back("stall " + std::to_string(wave.StallWave().WaveHealthThresholdPercent()) + "% " +
                            std::to_string(wave.StallWave().MaximumStallTime()));
            continue;
        }
        texts.push_back(std::to_string(wave.StandardWave().SpawnTimeInMs()) +
                        (wave.StandardWave().IsHugeWave() ? " huge:" : ":"));
        // Reads the first group only and needs it to exist, even in a wave without spawns.
        for (const BattleGeneratedSpawnData& spawn : wave.StandardWave().SpawnGroups()[0].SpawnData())
            texts.back() += Describe(spawn) + ";";
    }
    return texts;
}

TEST(BattleGenerator, ExpandsTheTemplatesOfAuthoredWaves) {
    const auto results = Generate(R"({"WaveDatabase": {
        "SpawnTemplates": [{"Id": 7, "UnitSpawns": [
            {"UnitId": 3, "SpawnDelayOffsetInMs": 250, "SpawnLaneOffset": 1, "DropTableId": 4},
            {"UnitId": 1, "SpawnLaneOffset": -1}]}],
        "Battles": [{"Waves": [
            {"StandardWave": {"SpawnTimeInMs": 3000, "UnitSpawns": [
                {"UnitId": 2, "SpawnLaneIndex": 4, "DropTableId": 5},
                {"TemplateId": 7, "SpawnDelayInMs": 1000, "SpawnLaneIndex": 2, "DropTableId": 6}]}},
            {},
            {"StallWave": {"WaveHealthThresholdPercent": 20, "MaximumStallTime": 8000}},
            {"StandardWave": {"SpawnTimeInMs": 9000, "IsHugeWave": true, "UnitSpawns": [{"UnitId": 3}]}}]}]}})",
                                  {});
    // The template is spawned with delay 1000 in lane 2. Unit 3 adds 250 and 1, which gives +1250
    // and lane 3; unit 1 adds 0 and -1, which gives +1000 and lane 1. The drop table 6 of the
    // spawn appears nowhere, because the template's units bring their own. The empty wave produces
    // nothing, so four authored waves give three.
    EXPECT_THAT(Describe(results.StageData),
                ElementsAre("3000: unit 2 level 1 drops 5 lane 4; unit 3 level 1 +1250 drops 4 lane 3;"
                            " unit 1 level 1 +1000 lane 1;",
                            "stall 20% 8000", "9000 huge: unit 3 level 1 lane 0;"));
    // The 3 in the last wave is already listed and is not added again.
    EXPECT_THAT(results.StageData.UsedZombies(), ElementsAre(2, 3, 1));
    EXPECT_THAT(results.Report.DynamicWaveReports, ElementsAre());
}

// A battle with two dynamic waves. Three of its templates have the same difficulty, so the result depends on
// how equal elements are sorted. The templates select their lanes in three ways: Random, Specific and
// UnitCount.
constexpr const char* kDynamicBattle = R"({
    "DynamicDifficultyConfig": {
        "DynamicWaveConfig": {"GoodDynamicWaveSolutionThresholdPercent": 90, "NumberOfSolutionsAttempts": 4}},
    "WaveDatabase": {
        "DynamicWaveSpawnTags": [{"Id": 1, "UnitIds": [1, 2, 2, 9]}, {"Id": 2, "UnitIds": [3]}],
        "DynamicWaveSpawnTemplates": [
            {"Id": 11, "DifficultyValue": 10, "DurationInMs": 2000, "LaneSelection": {"Random": {}},
             "UnitSpawns": [{"DynamicSpawnTagId": 1}]},
            {"Id": 12, "DifficultyValue": 10, "DurationInMs": 3000, "LaneSelection": {"Specific": {"LaneIndex": 3}},
             "UnitSpawns": [{"DynamicSpawnTagId": 1}, {"DynamicSpawnTagId": 1, "SpawnLaneOffset": 1}]},
            {"Id": 13, "DifficultyValue": 10, "DurationInMs": 1000, "LaneSelection": {"UnitCount": {}},
             "UnitSpawns": [{"DynamicSpawnTagId": 1, "SpawnLaneOffset": -1}]},
            {"Id": 14, "DifficultyValue": 4, "DurationInMs": 500, "LaneSelection": {"Random": {}},
             "UnitSpawns": [{"DynamicSpawnTagId": 1, "SpawnLaneOffset": -2},
                            {"DynamicSpawnTagId": 1, "SpawnLaneOffset": 1, "SpawnDelayOffsetInMs": 700}]},
            {"Id": 15, "DifficultyValue": 30, "DurationInMs": 1, "LaneSelection": {"Random": {}},
             "UnitSpawns": [{"DynamicSpawnTagId": 2}]}],
        "DynamicWaveSpawnTemplateGroups": [{"Id": 1, "Type": 1}],
        "Battles": [{
            "DynamicWaveZombiePool": [1, 2],
            "Waves": [
                {"DynamicWave": {"StartTimeInMs": 5000, "DurationInMs": 9000, "DifficultyValueOffset": 3,
                                 "DifficultyValueBonusMultiplierPercent": -20, "TemplateGroupId": 1}},
                {"StandardWave": {"SpawnTimeInMs": 15000}},
                {"DynamicWave": {"StartTimeInMs": 20000, "DurationInMs": 60000, "TemplateGroupId": 1}}]}]}})";

// Template 15 appears in neither wave: its tag names only unit 3, while the pool of the battle
// holds 1 and 2. Tag 1 also lists a unit 9, which never shows up in the result either.
TEST(BattleGenerator, FillsDynamicWavesByDifficultyAndTime) {
    const auto data = Load(kDynamicBattle);
    const BattleGenerator generator(data);
    const BattleGeneratorParameters parameters{.TargetDifficulty = 45, .Seed = 1};
    const auto results = Generate(*data, generator, parameters);
    // Each wave starts when the duration of the previous template is over: 5000, then 5500 and
    // 6000 after two templates of 500, then 7000 after one of 1000. Both units of template 14
    // share one random lane, so their offsets -2 and 1 always leave them 3 lanes apart, as in
    // lanes 1 and 4. The texts show no level, unlike those of authored waves.
    EXPECT_THAT(Describe(results.StageData),
                ElementsAre("5000: unit 1 lane 1; unit 1 +700 lane 4;",   //
                            "5500: unit 1 lane 1; unit 2 +700 lane 4;",   //
                            "6000: unit 2 lane by units -1;",             //
                            "7000: unit 1 lane 3;",                       //
                            "9000: unit 2 lane by units -1;",             //
                            "15000:",                                     //
                            "20000: unit 2 lane 0; unit 2 +700 lane 3;",  //
                            "20500: unit 2 lane by units -1;",            //
                            "21500: unit 2 lane 3; unit 1 lane 4;",       //
                            "24500: unit 1 lane 4;",                      //
                            "26500: unit 2 lane 3; unit 2 lane 4;"));
    // Dynamic waves do not add to the used zombies, and the only standard wave here has no spawns.
    EXPECT_THAT(results.StageData.UsedZombies(), ElementsAre());
    // The first target is 45 less 20 percent, which is 36, plus the offset 3, which gives 39. Its
    // templates add up to 4 + 4 + 10 + 10 + 10 = 38 and last 500 + 500 + 1000 + 2000 + 1000 =
    // 5000. The remaining 1 is less than the easiest template's 4, so the wave ends long before
    // its 9000 are used up. The second wave has no adjustments and reaches 44 of 45.
    EXPECT_THAT(results.Report.DynamicWaveReports,
                ElementsAre(DynamicWaveGeneratorReport{.StartTimeInMs = 5000,
                                                       .TargetDurationInMs = 9000,
                                                       .OutputDurationInMs = 5000,
                                                       .TargetDifficulty = 39,
                                                       .OutputDifficulty = 38,
                                                       .TemplateIds = {14, 14, 13, 11, 13}},
                            DynamicWaveGeneratorReport{.StartTimeInMs = 20000,
                                                       .TargetDurationInMs = 60000,
                                                       .OutputDurationInMs = 9500,
                                                       .TargetDifficulty = 45,
                                                       .OutputDifficulty = 44,
                                                       .TemplateIds = {14, 13, 12, 11, 12}}));

    // Uses the same generator again, so a call that left state behind for the next one would be
    // noticed.
    const auto again = Generate(*data, generator, parameters);
    EXPECT_EQ(Serialize(again.StageData), Serialize(results.StageData));
    EXPECT_EQ(again.Report, results.Report);
}

// Combat data with these template groups and the spawn templates 1 to 3.
std::string MakeGroups(const std::string& groups) {
    // The groups are pasted into the array as they are, so the argument may hold several objects
    // separated by commas.
    return R"({"WaveDatabase": {
        "DynamicWaveSpawnTemplates": [{"Id": 1, "DurationInMs": 1}, {"Id": 2, "DurationInMs": 1},
                                      {"Id": 3, "DurationInMs": 1}],
        "DynamicWaveSpawnTemplateGroups": [)" +
           groups + "]}}";
}

// Compares the order as well as the content. In an allow list, [3, 9, 1, 3] gives 3, 1: the
// unknown 9 is dropped and the second 3 changes nothing. Templates of subgroups come before the
// group's own, so [1, 2] with a subgroup of 2 gives 2, 1. A filter counts only with HasFilter and
// works on what the group selected: denying 1 leaves 2 and 3, and allowing 3 and 1 then leaves 3.
TEST(BattleGenerator, SelectsTheTemplatesOfAGroup) {
    const std::tuple<std::string, std::vector<int32_t>> cases[] = {
        {R"({"Id": 1})", {}},
        {R"({"Id": 1, "Type": 1})", {1, 2, 3}},
        {R"({"Id": 1, "Type": 2, "TemplateIds": [1]})", {}},
        {R"({"Id": 1, "TemplateIds": [3, 9, 1, 3]})", {3, 1}},
        {R"({"Id": 1, "Type": 1, "TemplateIds": [2]})", {1, 3}},
        {R"({"Id": 1, "TemplateIds": [1, 2], "SubgroupIds": [2]}, {"Id": 2, "TemplateIds": [2]})", {2, 1}},
        {R"({"Id": 1, "Type": 1, "SubgroupIds": [2]}, {"Id": 2, "TemplateIds": [2]})", {1, 3}},
        {R"({"Id": 1, "Type": 1, "FilterTemplateIds": [3]})", {1, 2, 3}},
        {R"({"Id": 1, "Type": 1, "TemplateIds": [1], "HasFilter": true, "FilterTemplateIds": [3, 1]})", {3}},
        {R"({"Id": 1, "TemplateIds": [3, 1], "HasFilter": true, "FilterType": 1, "FilterSubgroupIds": [2]},
            {"Id": 2, "TemplateIds": [1]})",
         {3}},
    };
    for (const auto& [groups, expected] : cases) {
        const auto data = Load(MakeGroups(groups));
        // The provider is a temporary, but the selected pointers lead into data, which lives until
        // the ids are read.
        const SpawnTemplates selected =
            DynamicSpawnTemplateStaticDataProvider(*data).GetAllTemplatesInGroup(1);
        std::vector<int32_t> ids;
        for (const auto* spawnTemplate : selected.ReadOnlyList())
            ids.push_back(spawnTemplate->Id());
        EXPECT_EQ(ids, expected) << groups;
    }
}

// Generates one dynamic wave and returns its difficulty. The wave's duration leaves room for a single
// template. The generator tries several solutions: the first one uses the most difficult template that fits,
// and the others use a random one.
int32_t GetOutputDifficulty(const std::string& config, int32_t seed) {
    // The target is 100, so template 3 with 101 is too difficult. That leaves 80 as the most
    // difficult one that fits, and 79 and 10 as further random picks.
    const auto results = Generate(R"({
        "DynamicDifficultyConfig": )" +
                                      config + R"(,
        "WaveDatabase": {
            "DynamicWaveSpawnTemplates": [{"Id": 1, "DurationInMs": 8, "DifficultyValue": 79},
                                          {"Id": 2, "DurationInMs": 8, "DifficultyValue": 80},
                                          {"Id": 3, "DurationInMs": 8, "DifficultyValue": 101},
                                          {"Id": 4, "DurationInMs": 8, "DifficultyValue": 10}],
            "DynamicWaveSpawnTemplateGroups": [{"Id": 1, "Type": 1}],
            "Battles": [{"Waves": [{"DynamicWave": {"DurationInMs": 8, "TemplateGroupId": 1}}]}]}})",
                                  {.TargetDifficulty = 100, .Seed = seed});
    return results.Report.DynamicWaveReports[0].OutputDifficulty;
}

// The threshold is a percentage of the target 100 and is inclusive: 79 admits the solutions 79 and
// 80, and 80 admits only 80. No solution reaches 81, and then the most difficult one is used.
// Without a threshold, even 10 is good enough.
TEST(BattleGenerator, PicksOneOfTheSolutionsThatAreDifficultEnough) {
    const std::pair<std::string, std::set<int32_t>> cases[] = {
        {"{}", {10, 79, 80}},
        // If DynamicWaveConfig does not set the number of attempts, there is only one attempt. This attempt
        // takes the most difficult template that fits.
        {R"({"DynamicWaveConfig": {}})", {80}},
        {R"({"DynamicWaveConfig": {"NumberOfSolutionsAttempts": 9}})", {10, 79, 80}},
        {R"({"DynamicWaveConfig": {"NumberOfSolutionsAttempts": 9, "GoodDynamicWaveSolutionThresholdPercent": 79}})",
         {79, 80}},
        {R"({"DynamicWaveConfig": {"NumberOfSolutionsAttempts": 9, "GoodDynamicWaveSolutionThresholdPercent": 80}})",
         {80}},
        {R"({"DynamicWaveConfig": {"NumberOfSolutionsAttempts": 9, "GoodDynamicWaveSolutionThresholdPercent": 81}})",
         {80}},
    };
    for (const auto& [config, expected] : cases) {
        std::set<int32_t> difficulties;
        // Tries 30 odd seeds. The sets must be equal, so each expected difficulty has to turn up
        // at least once and no other may appear.
        for (int32_t seed = 1; seed < 60; seed += 2)
            difficulties.insert(GetOutputDifficulty(config, seed));
        EXPECT_EQ(difficulties, expected) << config;
    }
}

// The template has difficulty 1 and no duration, so neither the target of 2000000000 nor the time
// would end the wave early. Only the limit of 500 templates does, and each template makes one
// wave.
TEST(BattleGenerator, LimitsTheNumberOfTemplatesInAWave) {
    const auto results = Generate(R"({"WaveDatabase": {
        "DynamicWaveSpawnTemplates": [{"Id": 1, "DifficultyValue": 1}],
        "DynamicWaveSpawnTemplateGroups": [{"Id": 1, "Type": 1}],
        "Battles": [{"Waves": [{"DynamicWave": {"TemplateGroupId": 1, "DifficultyValueOffset": 2000000000}}]}]}})",
                                  {});
    EXPECT_EQ(results.StageData.Waves().size(), 500);
}

// Battle 1 carries the same override values as battle 2 but not the Has flags, so its values are
// ignored and the global unit 3 stays.
TEST(TrackBattle, HasTheGlobalCascadeUnitUnlessTheBattleNamesAnother) {
    const auto data = Load(R"({"GlobalParameters": {"Cascade": {"CascadeUnitId": 3}},
        "CascadeDatabase": {"UnitConfigs": [{"Id": 3}, {"Id": 4}]},
        "WaveDatabase": {"Battles": [
            {"Id": 1, "CascadeUnitIdOverride": 4, "CascadeMeterPointsToFillMultiplier": 1.5},
            {"Id": 2, "CascadeUnitIdOverride": 4, "HasCascadeUnitIdOverride": true,
             "CascadeMeterPointsToFillMultiplier": 1.5, "HasCascadeMeterPointsToFillMultiplier": true}]}})");
    // The debug text lists only fields that are set, so it also shows that battle 1 gets no
    // multiplier.
    auto cascadeOf = [&](int32_t battleId) {
        return CreateTrackBattle(data, battleId, {})->GameState().CascadeMeterData().ShortDebugString();
    };
    EXPECT_EQ(cascadeOf(1), "CascadeUnitId: 3");
    EXPECT_EQ(cascadeOf(2), "HasPointsToFillMultiplier: true PointsToFillMultiplier: 1.5 CascadeUnitId: 4");
}

}  // namespace
}  // namespace GroveNovaBattleGen
