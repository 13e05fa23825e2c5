#include "sim/database/DatabaseCheck.h"

#include <gmock/gmock.h>

#include <functional>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/Databases_testing.h"

namespace TallowSimCoreLib::Game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> ToStrings(const DataFaults& faults) {
    std::vector<std::string> texts;
    for (const DataFault& fault : faults)
        texts.push_back(fault.ToString());
    return texts;
}

// Data with an ability 20 that has this effect. The ability never fires by itself.
std::string Effect(const std::string& effect) {
    return R"({"Abilities": [{"Id": 20, "TimelineGroups": [{"Timelines": [{"Actions": [{"Effects": [{"Effect": )" +
           effect + "}]}]}]}]}]}";
}
std::string Action(const std::string& type) {
    return R"({"Abilities": [{"Id": 20, "TimelineGroups": [{"Timelines": [{"ActionType": )" + type +
           "}]}]}]}";
}
std::string Battle(const std::string& fields) {
    return R"({"WaveDatabase": {"Battles": [{"Id": 5, )" + fields + "}]}}";
}
std::string Waves(const std::string& fields) { return R"({"WaveDatabase": {)" + fields + "}}"; }
std::string Unit(const std::string& fields) { return R"({"Units": [{"Id": 2, )" + fields + "}]}"; }
std::string Parameters(const std::string& fields) { return R"({"GlobalParameters": {)" + fields + "}}"; }
std::string Cascade(const std::string& fields) {
    return R"({"CascadeDatabase": {"UnitConfigs": [{"Id": 3, "HasUnitToSpawn": true, )" + fields + "}]}}";
}

// Data in which each new unit 4 spawns another unit 4 with its ability 21.
std::string SpawnsItself(const std::string& type, const std::string& constraints,
                         const std::string& isClone = "false") {
    return R"({"Units": [{"Id": 4, "Behaviors": [{"Abilities": [{"Id": 21, "Type": ")" + type + R"("}]}]}],
               "Abilities": [{"Id": 21, "TriggerData": {"Trigger": "ON_ACTIVATE"}, "TimelineGroups": [
                   {"Timelines": [{"Actions": [{"Constraints": )" +
           constraints + R"(, "Effects": [{"Effect": {"SpawnUnits": {
                       "UnitId": 4, "NumUnits": {"Min": {"Base": 1}, "Max": {"Base": 1}}, "CloneSelf": )" +
           isClone + "}}}]}]}]}]}]}";
}

const std::string kEffect20 =
    "AbilityDefinition 20: TimelineGroups[0].Timelines[0].Actions[0].Effects[0].Effect.";
const std::string kAction20 = "AbilityDefinition 20: TimelineGroups[0].Timelines[0].ActionType.";

TEST(DatabaseCheck, RefusesDataWithWhichNoBattleCanBePlayed) {
    const auto clear = [](auto&& clearField) {
        CombatDatabase database = MakeSoundDatabase();
        clearField(database);
        return database;
    };
    CombatDatabase twins = MakeSoundDatabase();
    twins.MutableUnits()->Add()->SetId(1);
    const std::pair<CombatDatabase, std::string> cases[] = {
        {clear([](auto& d) { d.ClearWaveDatabase(); }), "CombatDatabase: WaveDatabase is missing"},
        {clear([](auto& d) { d.ClearCascadeDatabase(); }), "CombatDatabase: CascadeDatabase is missing"},
        {clear([](auto& d) { d.MutableGlobalParameters()->ClearBoard(); }),
         "GlobalCombatParametersDefinition: Board is missing"},
        {clear([](auto& d) { d.MutableScoringDefinition()->ClearSymmetry(); }),
         "ScoringDefinition: Symmetry is missing"},
        {clear([](auto& d) { d.MutableResources()->ClearResources(); }),
         "ResourceDatabase: Resources is missing"},
        {twins, "UnitDefinition 1: Id is taken by another unit"},
    };
    for (auto [database, fault] : cases) {
        DataFaults faults;
        EXPECT_FALSE(DatabaseCheck::Mend(database, faults)) << fault;
        EXPECT_THAT(ToStrings(faults), ElementsAre(fault));
    }
}

TEST(DatabaseCheck, ReportsAndRemovesDataThatCannotWork) {
    const std::pair<std::string, std::string> cases[] = {
        // References to records that do not exist.
        {Unit(R"("Behaviors": [{"Abilities": [{"Id": 10}, {"Id": 99}]}])"),
         "UnitDefinition 2: Behaviors[0].Abilities[1].Id 99 is not the id of an ability"},
        {Unit(R"("Attributes": [{"Armor": {}}, {"ObstaclePusher": {"ObstacleId": 99}}])"),
         "UnitDefinition 2: Attributes[1].ObstaclePusher.ObstacleId 99 is not the id of a unit"},
        {Effect(R"({"ApplyAbility": {"AbilityId": 99}})"),
         kEffect20 + "ApplyAbility.AbilityId 99 is not the id of an ability"},
        {Effect(R"({"SpawnUnits": {"UnitId": 99}})"),
         kEffect20 + "SpawnUnits.UnitId 99 is not the id of a unit"},
        {Effect(R"({"SpawnUnits": {"UnitId": 99, "CloneSelf": true, "AttachFirstUnit": true}})"),
         kEffect20 + "SpawnUnits.UnitId 99 is not the id of a unit"},
        {Effect(R"({"Explode": {"Actions": [{"Effects": [{"Effect": {"SpawnUnits": {"UnitId": 99}}}]}]}})"),
         kEffect20 + "Explode.Actions[0].Effects[0].Effect.SpawnUnits.UnitId 99 is not the id of a unit"},
        {Battle(R"("PreSpawnedUnits": [{"UnitId": 1}, {"UnitId": 99}])"),
         "BattleElementaryDefinition 5: PreSpawnedUnits[1].UnitId 99 is not the id of a unit"},
        {Battle(R"("Waves": [{"StandardWave": {"UnitSpawns": [{"UnitId": 99}]}}])"),
         "BattleElementaryDefinition 5: Waves[0].StandardWave.UnitSpawns[0].UnitId 99 is not the id of a "
         "zombie"},
        {Battle(R"("Waves": [{"StandardWave": {"UnitSpawns": [{"TemplateId": 99}]}}])"),
         "BattleElementaryDefinition 5: Waves[0].StandardWave.UnitSpawns[0].TemplateId 99 is not the id of a "
         "spawn template"},
        {Battle(R"("Waves": [{"DynamicWave": {"TemplateGroupId": 99}}])"),
         "BattleElementaryDefinition 5: Waves[0].DynamicWave.TemplateGroupId 99 is not the id of a template "
         "group"},
        {Battle(R"("DynamicWaveZombiePool": [1, 99, 1])"),
         "BattleElementaryDefinition 5: DynamicWaveZombiePool[1] 99 is not the id of a zombie"},
        {Battle(R"("LawnMowerCharges": 5, "LawnMowerUnitId": 99)"),
         "BattleElementaryDefinition 5: LawnMowerUnitId 99 is not the id of a unit"},
        {Battle(R"("BoardInclinesByColumn": {"3": "SLOPE_UP_RIGHT_TO_LEFT"})"),
         "BattleElementaryDefinition 5: BoardInclinesByColumn needs "
         "GlobalParameters.Board.ElevationInclineUnitId and ElevationFlatUnitId"},
        {Parameters(R"("AntiStallingZombieId": 99)"),
         "GlobalCombatParametersDefinition: AntiStallingZombieId 99 is not the id of a unit"},
        {Cascade(R"("FillAmount": 10, "UnitToSpawn": {"UnitDefinitionId": 99})"),
         "CascadeUnitConfig 3: UnitToSpawn needs the id of a unit and a Row from 0 to 4"},
        {Cascade(R"("FillAmount": 10, "UnitToSpawn": {"UnitDefinitionId": 1, "Row": 5})"),
         "CascadeUnitConfig 3: UnitToSpawn needs the id of a unit and a Row from 0 to 4"},

        // Units that would stand outside the lanes.
        {Battle(R"("Waves": [{"StandardWave": {"UnitSpawns": [{"UnitId": 1, "SpawnLaneIndex": 5}]}}])"),
         "BattleElementaryDefinition 5: Waves[0].StandardWave.UnitSpawns[0].SpawnLaneIndex 5 puts a unit "
         "outside the lanes (0 to 4)"},
        {Waves(
             R"("SpawnTemplates": [{"Id": 7, "UnitSpawns": [{"UnitId": 1}, {"UnitId": 1, "SpawnLaneOffset": 2}]}],
                  "Battles": [{"Id": 5, "Waves": [{"StandardWave": {"UnitSpawns": [
                      {"TemplateId": 7, "SpawnLaneIndex": 2}, {"TemplateId": 7, "SpawnLaneIndex": 3}]}}]}])"),
         "BattleElementaryDefinition 5: Waves[0].StandardWave.UnitSpawns[1].SpawnLaneIndex 3 puts a unit "
         "outside the lanes (0 to 4)"},
        {Waves(R"("DynamicWaveSpawnTags": [{"Id": 8}], "DynamicWaveSpawnTemplates": [
                      {"Id": 6, "DurationInMs": 1, "LaneSelection": {"Specific": {"LaneIndex": 4}}, "UnitSpawns": [
                          {"DynamicSpawnTagId": 8, "SpawnLaneOffset": 1}]}])"),
         "DynamicWaveSpawnTemplateDefinition 6: LaneSelection puts a unit outside the lanes (0 to 4)"},

        // Battles that never end.
        {Waves(R"("DynamicWaveSpawnTemplates": [{"Id": 6, "DifficultyValue": -1}])"),
         "DynamicWaveSpawnTemplateDefinition 6: DurationInMs 0 must be above 0, or 0 with a DifficultyValue "
         "above 0"},
        {Waves(R"("DynamicWaveSpawnTemplates": [{"Id": 6, "DifficultyValue": 9, "DurationInMs": -1}])"),
         "DynamicWaveSpawnTemplateDefinition 6: DurationInMs -1 must be above 0, or 0 with a DifficultyValue "
         "above 0"},
        {R"({"DynamicDifficultyConfig": {"DynamicWaveConfig": {"NumberOfSolutionsAttempts": 1001}}})",
         "DynamicDifficultyConfig: DynamicWaveConfig.NumberOfSolutionsAttempts 1001 must be at most 1000"},
        {Waves(R"("DynamicWaveSpawnTemplateGroups": [{"Id": 7}],
                  "Battles": [{"Id": 5, "Waves": [{"DynamicWave": {"TemplateGroupId": 7, "DurationInMs": 3600000}}]}])"),
         "BattleElementaryDefinition 5: Waves[0].DynamicWave.DurationInMs 3600000 must be less than an hour"},
        {Effect(R"({"SpawnUnit": {"UnitId": 1, "TargetPatternId": 30, "ActionType": {"Melee": {}}}})"),
         kEffect20 + "SpawnUnit.ActionType is not a projectile"},
        {Action(R"({"LobberProjectile": {"FlightTimeInMs": 16}})"),
         kAction20 + "LobberProjectile.FlightTimeInMs 16 is shorter than a tick"},

        // Values that the simulation cannot use.
        {Battle(R"("HasCascadeMeterPointsToFillMultiplier": true)"),
         "BattleElementaryDefinition 5: CascadeMeterPointsToFillMultiplier must be above 0"},
        {Cascade(R"("UnitToSpawn": {"UnitDefinitionId": 1})"),
         "CascadeUnitConfig 3: FillAmount 0 must be above 0"},
        {Action(R"({"OrbitingProjectile": {"RevolutionTimeInMs": {"Base": 16}}})"),
         kAction20 + "OrbitingProjectile.RevolutionTimeInMs is shorter than a tick"},
        {Action(R"({"LinearProjectile": {"MaxTravelDistanceXInCentigrids": 454}})"),
         kAction20 + "LinearProjectile.MaxTravelDistanceXInCentigrids 454 is too far to measure"},
        {Action(R"({"OrbitingProjectile": {"RevolutionTimeInMs": {"Base": 900},
                                           "SpawnOffsetInCentigrids": {"X": 400, "Z": -300}}})"),
         kAction20 + "OrbitingProjectile.SpawnOffsetInCentigrids is too far from the centre"},
        {R"({"Abilities": [{"Id": 20, "TargetDefinition": {"TargetingStrategy": {"Lane": {}}}}]})",
         "AbilityDefinition 20: TargetDefinition.TargetingStrategy searches lanes, so Targeting must be a "
         "group of units"},
        {R"({"Abilities": [{"Id": 20, "TimelineGroups": [{}]}]})",
         "AbilityDefinition 20: TimelineGroups[0] has no timelines"},
        {R"({"Abilities": [{"Id": 20, "TriggerData": {"Trigger": "ON_ACTION"}}]})",
         "AbilityDefinition 20: TimelineGroups has no timelines to play"},
        {Effect(R"({"ModifyUnitStats": {"Modifiers": [{"Stat": "STUN_STAT"}, {}]}})"),
         kEffect20 + "ModifyUnitStats.Modifiers[1] has a Stat that no unit can have"},
        {Unit(R"("Attributes": [{"InitialStatModifiers": {"Data": {"Stat": "CONTINUOUS_ATTACK_STAT"}}}])"),
         "UnitDefinition 2: Attributes[0].InitialStatModifiers has a Stat that no unit can have"},
        {Unit(R"("Faction": "ZOMBIES", "UnitProperties": {"Plant": {}})"),
         "UnitDefinition 2: UnitProperties are a plant's, but the Faction is ZOMBIES"},
        {Unit(R"("Attributes": [{"Lifespan": {}}, {"Armor": {}}, {"Armor": {}}, {"Lifespan": {}}])"),
         "UnitDefinition 2: Attributes[3] repeats an attribute that a unit can have only once"},

        // Units that create themselves again and again, and a template group that includes itself.
        {R"({"Units": [{"Id": 2, "Attributes": [{"ObstaclePusher": {"ObstacleId": 3}}]},
                       {"Id": 3, "Attributes": [{"Armor": {}}, {"UnitFormation": {"UnitId": 2}}]}]})",
         "UnitDefinition 3: Attributes[1] creates the unit again without end"},
        {SpawnsItself("DEFAULT_ABILITY_TYPE", "[]"),
         "UnitDefinition 4: Behaviors[0].Abilities[0] creates the unit again without end"},
        {SpawnsItself("PROMOTION_ABILITY_TYPE", "[]", "true"),
         "UnitDefinition 4: Behaviors[0].Abilities[0] creates the unit again without end"},
        {Waves(
             R"("DynamicWaveSpawnTemplateGroups": [{"Id": 1, "SubgroupIds": [2]}, {"Id": 2, "SubgroupIds": [3, 3]},
                                                     {"Id": 3, "HasFilter": true, "FilterSubgroupIds": [2]}])"),
         "DynamicWaveSpawnTemplateGroupDefinition 3: FilterSubgroupIds[0] includes the group again without "
         "end"},
    };
    for (const auto& [addition, fault] : cases) {
        CombatDatabase database = MakeSoundDatabase();
        database.MergeFrom(MakeDatabase(addition));
        DataFaults faults;
        EXPECT_TRUE(DatabaseCheck::Mend(database, faults)) << fault;
        EXPECT_THAT(ToStrings(faults), ElementsAre(fault));

        DataFaults left;
        DatabaseCheck::Mend(database, left);
        EXPECT_THAT(ToStrings(left), IsEmpty()) << fault;
    }
}

TEST(DatabaseCheck, FindsMissingDataThatTheGameNeedsOutsideOfBattles) {
    const CombatDatabase sound = MakeDatabase(R"({
        "DynamicDifficultyConfig": {"BoardStrengthFormulaConfig": {}, "EloFormulaConfig": {"EloRange": {}},
                                    "DifficultyTiers": [
            {"DifficultyTier": 2, "Values": [{"ObjectiveDifficulty": 2}, {"ObjectiveDifficulty": 12}]},
            {"DifficultyTier": 4, "Values": [{"ObjectiveDifficulty": 10}]}]},
        "Units": [{"Id": 7, "PrefabName": "prefab.seven", "UnitProperties": {"Plant": {}},
                   "MovementType": {"Linear": {"ScalableSpeedInCGpS": {"IsScaled": true, "ValueKey": "Speed"}}},
                   "CustomData": {"Health": {}, "Damage": {}, "Speed": {}, "Range": {}},
                   "Behaviors": [{}, {"Abilities": [{"Id": 20}]}]},
                  {"Id": 8, "UnitProperties": {"Obstacle": {}}, "CustomData": {"Health": {}, "Damage": {}}}],
        "Abilities": [{"Id": 20, "TriggerData": {"NumCharges": {"IsScaled": true, "ValueKey": "Range"}}},
                      {"Id": 21, "TimelineGroups": [{"Timelines": [{"Actions": [{"Effects": [{"ProcChance": {
                          "IsScaled": true, "ValueKey": "Range"}}]}]}]}]},
                      {"Id": 22, "TriggerData": {"NumCharges": {"ValueKey": "unused"}}}],
        "GlobalParameters": {"DefaultInCombatBoosts": [7]},
        "WaveDatabase": {
            "Battles": [{"Id": 5, "TargetPerceivedDifficulty": 1, "DynamicWaveZombiePool": [9], "Waves": [
                {"DynamicWave": {"DurationInMs": 100, "DifficultyValueBonusMultiplierPercent": -50}}]}],
            "DynamicWaveSpawnTags": [{"Id": 1, "UnitIds": [8, 9]}],
            "DynamicWaveSpawnTemplates": [
                {"Id": 1, "DurationInMs": 100, "DifficultyValue": 6, "UnitSpawns": [{"DynamicSpawnTagId": 1}]}],
            "DropTables": [{"Id": 4, "Drops": [{"OnBoardPlantFoodBoost": {}},
                                               {"OnBoardInstantUsePlantBoost": {"UnitId": 7}}]}]},
        "TrackDatabase": {"Tracks": [{"TrackId": 1, "Levels": [{"BattleId": 5}]}]}})");
    const std::pair<std::function<void(CombatDatabase&)>, std::vector<std::string>> cases[] = {
        {[](auto&) {}, {}},
        {[](auto& d) { d.MutableDynamicDifficultyConfig()->MutableEloFormulaConfig()->ClearEloRange(); },
         {"DynamicDifficultyConfig: EloFormulaConfig.EloRange is missing"}},
        {[](auto& d) { d.ClearDynamicDifficultyConfig(); },
         {"CombatDatabase: DynamicDifficultyConfig.BoardStrengthFormulaConfig is missing",
          "CombatDatabase: DynamicDifficultyConfig.DifficultyTiers is missing",
          "CombatDatabase: DynamicDifficultyConfig.EloFormulaConfig.EloRange is missing"}},
        {[](auto& d) { (*d.MutableWaveDatabase()->MutableBattles())[0].SetTargetPerceivedDifficulty(3); },
         {"BattleElementaryDefinition 5: TargetPerceivedDifficulty 3 is not a difficulty tier"}},
        {[](auto& d) { d.ClearWaveDatabase(); }, {"TrackDatabase: BattleId 5 is not the id of a battle"}},
        {[](auto& d) { (*d.MutableWaveDatabase()->MutableBattles())[0].SetTargetPerceivedDifficulty(4); },
         {"BattleElementaryDefinition 5: Waves[0].DynamicWave brings nobody: its budget is at most 5, "
          "and the cheapest template costs 6"}},
        {[](auto& d) { (*d.MutableWaveDatabase()->MutableBattles())[0].ClearDynamicWaveZombiePool(); },
         {"BattleElementaryDefinition 5: Waves[0].DynamicWave brings nobody: no template fits the "
          "DynamicWaveZombiePool and the DurationInMs"}},
        {[](auto& d) { (*d.MutableUnits())[1].ClearCustomData(); },
         {R"(UnitDefinition 8: "Damage" is not in the CustomData of UnitDefinition 8)",
          R"(UnitDefinition 8: "Health" is not in the CustomData of UnitDefinition 8)"}},
        {[](auto& d) { (*d.MutableUnits())[0].MutableCustomData()->erase("Speed"); },
         {R"(UnitDefinition 7: "Speed" is not in the CustomData of UnitDefinition 7)"}},
        {[](auto& d) { (*d.MutableUnits())[0].MutableCustomData()->erase("Range"); },
         {R"(AbilityDefinition 20: "Range" is not in the CustomData of UnitDefinition 7)",
          R"(AbilityDefinition 21: "Range" is not in the CustomData of any unit)"}},
        {[](auto& d) { (*d.MutableUnits())[0].ClearPrefabName(); },
         {"UnitDefinition 7: PrefabName is missing"}},
        {[](auto& d) { d.ClearGlobalParameters(); },
         {"UnitDropTableDefinition 4: OnBoardInstantUsePlantBoost.UnitId 7 is not among the "
          "DefaultInCombatBoosts"}},
    };
    for (const auto& [change, expected] : cases) {
        CombatDatabase database = sound;
        change(database);
        DataFaults faults;
        DatabaseCheck::FindGaps(database, faults);
        EXPECT_EQ(ToStrings(faults), expected);
    }
}

TEST(DatabaseCheck, DoesNotChangeDataThatWorks) {
    CombatDatabase database = MakeSoundDatabase();
    database.MergeFrom(MakeDatabase(R"({
        "Units": [{"Id": 2, "Attributes": [
            {"UnitFormation": {"UnitId": 2, "OnlySpawnFormationFromAbility": true}},
            {"ObstaclePusher": {"ObstacleId": 1}}]}],
        "Abilities": [{"Id": 20, "TimelineGroups": [{"Timelines": [{"Actions": [{"Effects": [
            {"Effect": {"SpawnUnits": {"CloneSelf": true}}}]}]}]}]}],
        "WaveDatabase": {
            "Battles": [{"Id": 5, "LawnMowerUnitId": 99}],
            "DynamicWaveSpawnTemplates": [{"Id": 6, "DifficultyValue": 3}],
            "DynamicWaveSpawnTemplateGroups": [{"Id": 1, "SubgroupIds": [2, 3]}, {"Id": 2, "SubgroupIds": [3]},
                                               {"Id": 3, "FilterSubgroupIds": [1, 99]}]},
        "CascadeDatabase": {"UnitConfigs": [{"Id": 3}]}})"));
    for (const std::string& more : {SpawnsItself("DEFAULT_ABILITY_TYPE", R"([{"ProcChance": {}}])"),
                                    SpawnsItself("PROMOTION_ABILITY_TYPE", "[]")}) {
        CombatDatabase checked = database;
        checked.MergeFrom(MakeDatabase(more));
        const std::string before = checked.DebugString();
        DataFaults faults;
        EXPECT_TRUE(DatabaseCheck::Mend(checked, faults));
        EXPECT_THAT(ToStrings(faults), IsEmpty());
        EXPECT_EQ(checked.DebugString(), before);
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
