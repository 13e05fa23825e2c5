#include "sim/database/CombatData.h"

#include <gmock/gmock.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/GameplayDatabase.proto.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/database/CompositeGameplayDatabaseBridge.h"
#include "sim/database/Databases_testing.h"
#include "sim/database/GameModeConfigFactory.h"
#include "sim/database/GameSessionUtils.h"
#include "sim/database/Serialization.h"
#include "sim/database/SharedRecords.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::NotNull;

std::shared_ptr<const CombatData> Load(const CombatDatabase& database) {
    DataFaults faults;
    auto data = CombatData::Load(Serialize(database), faults);
    EXPECT_THAT(faults, IsEmpty());
    return data;
}

TEST(CombatData, KeepsUnknownFieldsAndWritesTheSameBytesAgain) {
    CombatDatabase database = MakeSoundDatabase();
    UnitDefinition& unit = (*database.MutableUnits())[0];
    for (const char* key : {"Health", "Damage", "Speed", "Armor", "Range"})
        (*unit.MutableCustomData())[key].MutableValues()->Add(7);
    unit.GetReflection()->MutableUnknownFields(&unit)->AddVarint(900, 12);
    database.GetReflection()->MutableUnknownFields(&database)->AddLengthDelimited(901, "newer");
    const std::string bytes = Serialize(database);

    CombatDatabase again;
    ASSERT_TRUE(again.ParseFromString(bytes));
    EXPECT_EQ(Serialize(again), bytes);
    EXPECT_THAT(bytes, testing::HasSubstr("newer"));
}

TEST(CombatData, StaysInUseWhenNewerDataIsRefused) {
    const auto data = Load(MakeSoundDatabase());
    ASSERT_THAT(data, NotNull());
    for (const std::string& bytes : {std::string("\xFF\xFF not a database"), std::string()}) {
        DataFaults faults;
        EXPECT_EQ(CombatData::Load(bytes, faults), nullptr);
        EXPECT_THAT(faults, Not(IsEmpty()));
    }
    EXPECT_THAT(data->Tables().Units.Find(1), NotNull());
}

TEST(CombatData, IsSharedByEveryBattleThatKeepsIt) {
    CombatDatabase database = MakeSoundDatabase();
    for (int sun : {50, 60, 70})
        database.MutableResources()->MutableResources()->Add()->SetSunGenerationAmount(sun);
    database.MutableResources()->MutableResources()->DeleteSubrange(0, 1);
    auto data = Load(database);

    std::vector<std::shared_ptr<GameInitMessage>> battles;
    for (int stage : {0, 2, 5}) {
        battles.push_back(SharedRecords::Make<GameInitMessage>(data));
        GameSessionUtils::CreateGameSimDefinition(data->Database(),
                                                  GameModeConfigFactory::CreateBossGameModeConfig(), stage,
                                                  *battles.back()->MutableGameDefinition());
    }
    const UnitDefinition* unit = data->Tables().Units.Find(1);
    data = nullptr;
    for (const auto& battle : battles) {
        const GameSimDefinition& definition = battle->GameDefinition();
        EXPECT_EQ(&definition.Units()[0], unit);
        EXPECT_EQ(&definition.GlobalParameters(), &battles[0]->GameDefinition().GlobalParameters());
        EXPECT_TRUE(definition.has_scoringdefinition());
        EXPECT_FALSE(definition.has_bossconfig());
        EXPECT_TRUE(definition.GameModeConfig().EnableWinByBossDeath());
    }
    EXPECT_EQ(battles[0]->GameDefinition().Resources().SunGenerationAmount(), 50);
    EXPECT_EQ(battles[1]->GameDefinition().Resources().SunGenerationAmount(), 70);
    EXPECT_EQ(battles[2]->GameDefinition().Resources().SunGenerationAmount(), 70);
}

TEST(CombatData, GoesIntoAGameplayDatabaseAndBackWithoutItsScoring) {
    const auto data = Load(MakeSoundDatabase());
    const auto gameplay = SharedRecords::Make<GameplayDatabase>(data);
    CompositeGameplayDatabaseBridge::ToGameplayDatabase(data->Database(), *gameplay);
    EXPECT_FALSE(gameplay->CombatDatabase().has_scoringdefinition());

    gameplay->MutableCombatDatabase()->MutableScoringDefinition();
    const auto composite = SharedRecords::Make<CompositeGameplayDatabase>(gameplay);
    CompositeGameplayDatabaseBridge::FromGameplayDatabase(*gameplay, *composite);
    EXPECT_EQ(&composite->UnitDefinitions().Units()[0], data->Tables().Units.Find(1));

    CompositeGameplayDatabase expected = data->Database();
    expected.ClearScoringDefinition();
    expected.ClearThreatVectors();
    expected.ClearTrackDatabase();
    EXPECT_EQ(composite->DebugString(), expected.DebugString());
}

// Returns a database with this many units and abilities. Each unit has five tables, four abilities and three
// attributes. Each ability has two groups of two timelines.
CombatDatabase MakeBigDatabase(int units, int abilities) {
    const CombatDatabase one = MakeDatabase(R"({
        "Units": [{
            "Name": "A unit like any other", "Alias": "unit", "PrefabName": "prefab.unit", "Faction": "ZOMBIES",
            "MovementType": {"Linear": {"ScalableSpeedInCGpS": {"IsScaled": true, "ValueKey": "Speed"}}},
            "Hitbox": {"WidthInCentigrids": 60, "HeightInCentigrids": 140, "BreadthInCentigrids": 60},
            "UnitProperties": {"Zombie": {"Score": 100}},
            "Attributes": [{"Armor": {"ArmorValue": {"Base": 50}, "NumStacks": {"Base": 2}}},
                           {"TargetingImmunity": {"Tags": [1, 2, 3]}}, {"ObstaclePusher": {"ObstacleId": 0}}],
            "CustomData": {"Health": {"Values": [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19]},
                           "Damage": {"Values": [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19]},
                           "Speed": {"Values": [30]}, "Heal": {"Values": [3, 4, 5]}, "Count": {"Values": [1, 2]}},
            "Tags": [4, 5], "Behaviors": [{"Abilities": [{}, {}, {}, {}]}]}],
        "Abilities": [{
            "Name": "An ability like any other",
            "TriggerData": {"Trigger": "ON_ACTION", "TriggerConstraints": [{"MustHaveVisibleTarget": {}}]},
            "TargetDefinition": {"Targeting": "TARGET_TYPE_ENEMIES", "MaxTargets": 1, "TargetingStrategy": {
                "Lane": {"Lanes": [{"ForwardDistanceInCentrids": 900}]}}},
            "Cooldown": {"CooldownInMs": {"Min": {"Base": 500}, "Max": {"Base": 900}}}}]})");
    const CombatDatabase group = MakeDatabase(R"({"Abilities": [{"TimelineGroups": [{
            "Constraints": [{"SelfIsUnarmored": {}}], "Timelines": [{
                "InheritTriggerTargeting": true,
                "ActionType": {"LinearProjectile": {"SpeedInCentigridsPerSec": 300, "PassThroughTargets": {}}},
                "ActionCycle": {"ActionDelayInMs": 400, "ScalableIntervalInMs": {"Base": 1500}},
                "Actions": [
                    {"Effects": [{"Effect": {"Attack": {}}}, {"Effect": {"Impact": {"ImpactType": "IMPACT_TYPE_ICE"}}}]},
                    {"Constraints": [{"ProcChance": {"PercentChance": {"Base": 30}}}],
                     "Effects": [{"Effect": {"ModifyUnitStats": {"Duration": {"Timed": {"TimeInMs": {"Base": 2000}}},
                         "Modifiers": [{"Stat": "CHILL_PERCENT_STAT", "Value": {"Base": -30}}]}}},
                         {"Effect": {"SpawnUnits": {"UnitId": 1, "NumUnits": {"Min": {}, "Max": {}}}}}]}]}]}]}]})");
    CombatDatabase database = MakeSoundDatabase();
    for (int i = 0; i < units; ++i) {
        UnitDefinition& unit = *database.MutableUnits()->Add();
        unit = one.Units()[0];
        unit.SetId(100 + i);
        (*unit.MutableAttributes())[2].MutableObstaclePusher()->SetObstacleId(i ? 99 + i : 1);
        for (int slot = 0; slot < 4; ++slot)
            (*(*unit.MutableBehaviors())[0].MutableAbilities())[slot].SetId(1000 +
                                                                            (i * 4 + slot) % abilities);
    }
    for (int i = 0; i < abilities; ++i) {
        AbilityDefinition& ability = *database.MutableAbilities()->Add();
        ability = one.Abilities()[0];
        ability.SetId(1000 + i);
        for (int copies = 0; copies < 2; ++copies) {
            AbilityTimelineGroupDefinition& copy = *ability.MutableTimelineGroups()->Add();
            copy = group.Abilities()[0].TimelineGroups()[0];
            *copy.MutableTimelines()->Add() = copy.Timelines()[0];
        }
    }
    return database;
}

TEST(CombatData, TakesALongChainOfUnitsWithAllTheirAbilities) {
    DataFaults faults;
    const auto data = CombatData::Load(Serialize(MakeBigDatabase(500, 2000)), faults);
    ASSERT_THAT(data, NotNull());
    EXPECT_THAT(faults, IsEmpty());
    EXPECT_THAT(data->Tables().Units.Find(599), NotNull());
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
