/*
 * Checks the protobuf schemas against the code generated from them. One test looks up every schema
 * file on the disk in the pool of linked descriptors, one compares chosen fields with the text of
 * their declarations, and one calls generated accessors whose names are easy to confuse. The tests
 * share no state.
 */
#include <gmock/gmock.h>
#include <google/protobuf/descriptor.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <string>
#include <vector>

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "shared/meta/PlayerProgressionConfiguration.proto.h"

namespace {

using google::protobuf::Descriptor;
using google::protobuf::DescriptorPool;

// If two files declare the same name (for example, an enum value), the descriptor of one of them can't be
// built, and FindFileByName returns null.
TEST(Schemas, AllFilesLinkTogether) {
    // The roots are relative to the working directory. If one is missing, the iterator throws and
    // the test fails.
    for (const char* root : {"sim/schema", "client/schema"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
            if (entry.path().extension() != ".proto") continue;
            // The pool knows a file by its path below the root: sim/schema/a/b.proto is looked up
            // as a/b.proto.
            const std::string name = std::filesystem::relative(entry.path(), root);
            // Only files whose generated code is linked into this test are found, so a new schema
            // must be linked here as well. EXPECT lets the loop go on and name every file that
            // fails.
            EXPECT_TRUE(DescriptorPool::generated_pool()->FindFileByName(name)) << name;
        }
    }
}

TEST(Schemas, DeclareFieldsAsPeersAndStoredFilesUseThem) {
    struct Case {
        const char* message;
        const char* field;
    };
    // A field's number and type determine its encoding, so a change to either can make stored data
    // or a peer's messages unreadable. Each row is spelled as DebugString prints it, with a
    // leading dot before the full name of a message type and with options such as deprecated.
    // Packages matter: GameState and grovenova.GameState are two messages.
    const Case cases[] = {
        {"CombatDatabase", "repeated .UnitDefinition Units = 2"},
        {"CombatDatabase", ".grovenova.EventConfig EventConfig = 22"},
        {"CompositeGameplayDatabase", ".UnitDefinitions UnitDefinitions = 1"},
        {"UnitDefinition", "map<string, .ScalarValues> CustomData = 14"},
        {"BattleElementaryDefinition", "double CascadeMeterPointsToFillMultiplier = 18"},
        {"BattleElementaryDefinition", "map<int32, .BoardIncline> BoardInclinesByColumn = 21"},
        {"AbilityEffect", ".AbilityEffect.UnarmSelfEffect Unarm = 25"},
        {"AbilityEffect", ".AbilityEffect.MoveSelfToTargetLaneEffect MoveSelfToTargetLane = 68"},
        {"AbilityEffect.ExplodeEffect", ".ScalableValue RangeInCentigrids = 3 [deprecated = true]"},
        {"EffectConstraint", ".EffectConstraint.OnCellWithTagsConstraint OnCellWithTags = 39"},
        {"GameInitState", ".BattleData BattleData = 28"},
        {"SimStateData", "uint64 seed = 1"},
        {"SerializedComponent", "bytes Data = 2"},
        {"SpawnUnitMessage", "int32 GridCellRow = 4"},
        {"HealthStatComponent", ".Stat Data = 1"},
        {"ActionCycleComponent", "int64 ElapsedTimeMs = 2"},
        {"PayloadAction", ".PayloadAction.PreventReachingGoalAction PreventReachingGoal = 64"},
        {"BattleGamePlayData", "repeated .BattleStageGamePlayData battleStageGamePlayData = 1"},
        {"grovenova.BattleSummaryStartState", "uint64 BattleSeed = 5"},
        {"grovenova.CoinsConfig", "int32 RefillLivesCost = 4"},
        {"grovenova.TutorialConditionDefinition",
         ".grovenova.TutorialConditionDefinition.TutorialConditionDefinitionPlayerAtBattle PlayerAtBattle = "
         "100"},
        {"SharedGameData", ".PlantChatterConfiguration PlantChatterConfiguration = 51"},
        {"Requirement", ".NotCompletableRequirement NotCompletable = 6"},
        {"RewardDefinition", ".CurrencyBalance Cost = 13"},
        {"LiveEventDisplayData", "string VisualAlias = 8"},
        {"ScheduledMoments", ".MonthlySchedule Monthly = 6"},
        {"GameState", ".ScheduleGameState ScheduleGameState = 19"},
        {"grovenova.GameState", ".DeploymentManifest GameStateManifest = 2"},
        {"grovenova.SessionInitRequest", ".grovenova.BackendAuthentication Backend = 3"},
        {"ApiErrorResponse", ".ApiErrorCode ErrorCode = 1"},
        {"grovenova.ApiErrorResponse", ".grovenova.ApiErrorCode ErrorCode = 1"},
        {"Notification", ".TutorialNotification Tutorial = 11"},
        {"ClientVariables", "int32 PvpLeagueTier = 26 [json_name = \"LeaguePvP\"]"},
        {"RawAssetManifestRecord", "string full_name = 10"},
        {"DeviceTags", ".DeviceStoreSectionHash StoreSectionHash = 4 [deprecated = true]"},
        {"PlayerInventory", "repeated .IntIdItemCount Boosts = 2"},
        {"EventProgress", "repeated .EventProgress.EventsEntry Events = 1"},
    };
    for (const auto& [message, field] : cases) {
        const Descriptor* descriptor = DescriptorPool::generated_pool()->FindMessageTypeByName(message);
        // An unknown name gives null, which the loop below must not use. ASSERT therefore ends the
        // test here, and the remaining rows are not checked.
        ASSERT_TRUE(descriptor) << message;
        // Collects all fields of the message, so that a failure prints the declarations that do
        // exist.
        std::vector<std::string> fields;
        for (int i = 0; i < descriptor->field_count(); ++i)
            fields.push_back(descriptor->field(i)->DebugString());
        // DebugString ends a field with a semicolon and a line break. Contains compares whole
        // strings, so a row for number 2 can't match a field with number 20.
        EXPECT_THAT(fields, testing::Contains(field + std::string(";\n"))) << message;
    }
}

// Two of these fields have difficult names. HasUnitToSpawn looks like a test whether UnitToSpawn is set, and
// Milestone has the same name as its message.
TEST(Schemas, GiveAccessorsTheExactNamesOfTheFields) {
    SimStateData state;
    // The schema spells this field `seed`, and the getter keeps that spelling, while the setter
    // has a capital after Set.
    state.SetSeed(7);
    EXPECT_EQ(state.seed(), 7);

    CascadeUnitConfig config;
    // Writing to a field inside UnitToSpawn makes that submessage present.
    config.MutableUnitToSpawn()->SetRow(2);
    // Reads the field called HasUnitToSpawn, which nobody has set. The presence of UnitToSpawn is
    // what has_unittospawn reports.
    EXPECT_FALSE(config.HasUnitToSpawn());
    EXPECT_TRUE(config.has_unittospawn());
    EXPECT_EQ(config.UnitToSpawn().Row(), 2);

    Milestone milestone;
    milestone.SetMilestone(3);
    // In C++, a member function can't share the name of its class, so a getter called Milestone is
    // impossible and the lower-case one must be used.
    EXPECT_EQ(milestone.milestone(), 3);
}

}  // namespace
