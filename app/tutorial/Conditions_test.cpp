/*
 * Checks the conditions that decide about tutorials, both those defined by JSON and those built
 * directly in code. The fixture puts its own tutorials, team and platform into the player before
 * the boot, then overrides the tutorial progress. Make() turns a JSON text into a condition that
 * asks the services of this running player. The tests then change plants, screens or the platform
 * and look at the answers, so a condition's result depends on the state at the time of its check.
 */
#include <google/protobuf/util/json_util.h>

#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/util/PlatformProvider.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/items/InventoryItems.h"
#include "client/meta/tutorial/conditions/DefinedCondition.h"
#include "client/meta/tutorial/conditions/LogicalConditions.h"
#include "client/meta/tutorial/conditions/PossessionConditions.h"
#include "client/meta/tutorial/progress/TutorialStateDataSource.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "server/ServerContent.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/tutorial/TutorialGameState.proto.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {
namespace {

// Fixes the current team, so that conditions about it do not depend on the saved teams of the
// player.
struct TeamOfOneBurrbow final : TeamDataManager {
    const std::vector<int32_t>& CurrentTeam() const override { return team; }
    std::vector<int32_t> team{LawnHand::kShooter, 0};
};

// Lets a test change the platform while the player is running, through the public field.
struct ChosenPlatform final : Larkhill::Object, IPlatformProvider {
    Larkhill::Platform GetPlatform() const override { return platform; }
    Larkhill::Platform platform = Larkhill::Platform::Android;
};

// Plays the full boot, because the shipped boot does not unlock plants and features. The tutorial "Done" is
// complete, and the flag "Set" is set.
struct Conditions : PlayerTest {
    // A text that does not parse fails the test and is printed, but the message is still returned
    // as far as it was filled. The texts rely on protobuf's parser accepting keys without quotes
    // and strings in single quotes.
    template <class Message>
    static Message Parse(const std::string& json) {
        Message message;
        EXPECT_TRUE(google::protobuf::util::JsonStringToMessage(json, &message).ok()) << json;
        return message;
    }

    // The content and the module have to be in place before the boot, which reads them. The
    // progress can be overridden only after it, when the data source exists. Its ids refer to the
    // content above: flag 1 is "Set" and tutorial 1 is "Done", so "Unset" and "Open" stay
    // untouched.
    Conditions() {
        player.Content().SetPart("TutorialConfig", Parse<grovenova::TutorialConfig>(R"({
            Tutorials: [{Id: 1, Alias: 'Done'}, {Id: 2, Alias: 'Open'}],
            TutorialFlags: [{Id: 1, Alias: 'Set'}, {Id: 2, Alias: 'Unset'}]})")
                                                       .SerializeAsString());
        player.Install(std::make_unique<Larkhill::TestModule>([](Larkhill::TestModule& module) {
            module.BindInterfaceFromTo<ITeamDataManager, TeamOfOneBurrbow>();
            module.BindInterfaceFromTo<IPlatformProvider, ChosenPlatform>()
                .AndShareBindingWith<ChosenPlatform>();
        }));
        player.UseFullBoot();
        player.ReachHub();
        Player::Get<TutorialStateDataSource>().Override(
            Parse<TutorialGameState>("{FlagsSet: [1], Completions: [{TutorialId: 1, CompletionCount: 1}]}"));
    }

    // Adds the outer braces, so that callers write just the field of the condition they want.
    static TutorialConditionPointer Make(const std::string& json) {
        return DefinedCondition::Make(Parse<DefinedCondition::Definition>("{" + json + "}"),
                                      Player::Get<TutorialServices>());
    }
};

TEST_F(Conditions, EachKindAsksItsService) {
    // Turns the last plant into a locked one in the player's live data, which gives the table an
    // alias that exists but is not usable.
    auto& last = const_cast<PlantInfo&>(*Player::Get<PlantDataManager>().GetAllPlants().back());
    last.SetPlantItem(std::make_shared<LockedPlantInventoryItem>(last.UnitId()));
    const std::string locked = last.Alias();
    // In each pair the first condition must hold and the second must fail, mostly with one value
    // changed. Fields left out keep their protobuf defaults: Comparison 2 holds for Level 1 but
    // fails for the default level. Features can be given by name or by number, as "Store" and "2"
    // show. "NeverAsked" comes after "Done", which already settles the answer, and an empty list
    // of tutorials does not hold. The alias "nobody" is neither usable nor not usable.
    const std::pair<std::string, std::string> holdsAndFails[] = {
        {"PlayerAtBattle: {BattleId: 1001}", "PlayerAtBattle: {BattleId: 1002}"},
        {"ComparePlayerLevel: {}", "ComparePlayerLevel: {Comparison: 1}"},
        {"ComparePlayerLevel: {Level: 1, Comparison: 2}", "ComparePlayerLevel: {Comparison: 2}"},
        {"ComparePlayerLevel: {Comparison: 3}", "ComparePlayerLevel: {Level: -1, Comparison: 3}"},
        {"StatComparison: {Count: -1, Comparison: 4}", "StatComparison: {Comparison: 4}"},
        {"StatComparison: {Comparison: 5}", "StatComparison: {Count: 1, Comparison: 5}"},
        {"IsFeatureUnlocked: {FeatureName: 'Store'}", "IsFeatureUnlocked: {FeatureName: '77'}"},
        {"IsFeatureUnlocked: {FeatureName: '2'}", "IsFeatureUnlocked: {FeatureName: 'Invalid'}"},
        {"NvsThrottleStatus: {ThrottleName: 'Events'}",
         "NvsThrottleStatus: {ThrottleName: 'Events', CompareStatus: true}"},
        {"NvsBoolValue: {BoolValueName: 'UseLocalTutorials'}",
         "NvsBoolValue: {BoolValueName: 'UseLocalTutorials', CompareStatus: true}"},
        {"TutorialIsComplete: {TutorialAlias: 'Done'}", "TutorialIsComplete: {TutorialAlias: 'Open'}"},
        {"TutorialNotComplete: {TutorialAlias: 'Open'}", "TutorialNotComplete: {TutorialAlias: 'Done'}"},
        {"AnyOfTutorialsComplete: {TutorialAliases: ['Open', 'Done', 'NeverAsked']}",
         "AnyOfTutorialsComplete: {}"},
        {"FlagIsSet: {FlagAlias: 'Set'}", "FlagIsSet: {FlagAlias: 'Unset'}"},
        {"FlagIsNotSet: {FlagAlias: 'Unset'}", "FlagIsNotSet: {FlagAlias: 'Set'}"},
        {"TutorialTargetExists: {TutorialTargetId: 'COMBAT_BOARD_8_4'}",
         "TutorialTargetExists: {TutorialTargetId: 'COMBAT_BOARD_9_0'}"},
        {"TutorialTargetDoesNotExist: {TutorialTargetId: 'PLAY'}",
         "TutorialTargetDoesNotExist: {TutorialTargetId: 'HOME_PLAY'}"},
        {"IsBattleAtStage: {}", "IsBattleAtStage: {OneIndexedStageNumber: 1}"},
        {"PlantIsUsable: {PlantAlias: 'BURRBOW'}", "PlantIsUsable: {PlantAlias: '" + locked + "'}"},
        {"PlantIsNotUsable: {PlantAlias: '" + locked + "'}", "PlantIsNotUsable: {PlantAlias: 'nobody'}"},
        {"PlantIsOnActiveTeam: {PlantAlias: 'BURRBOW'}", "PlantIsOnActiveTeam: {PlantAlias: 'lampberry'}"},
        {"PlantIsNotOnActiveTeam: {PlantAlias: 'BURRBOW'}",
         "PlantIsNotOnActiveTeam: {PlantAlias: 'burrbow'}"},
        {"IsPlatform: {Platform: 'Android'}", "IsPlatform: {Platform: 'android'}"},
        {"IsNotPlatform: {Platform: 'iOS'}", "IsNotPlatform: {Platform: 'Android'}"},
        {"IsOfAge: {}", "IsNotOfAge: {}"},
        {"PastEndOfFtue: {}", "PlantIsUsable: {PlantAlias: 'nobody'}"},
    };
    for (const auto& [holds, fails] : holdsAndFails) {
        EXPECT_TRUE(Make(holds)->CheckCondition()) << holds;
        EXPECT_FALSE(Make(fails)->CheckCondition()) << fails;
    }

    // A misspelt value is logged, and replaced by `understood`.
    struct Odd {
        // The condition as JSON, a text that its definition must contain when it is read back, and
        // the error it logs.
        const char *written, *understood, *error;
        bool holds;
    };
    // What a replaced value does to the answer depends on the condition: "store" becomes Invalid
    // and fails, while "android" becomes WILDCARD, which is not the current platform, so
    // IsNotPlatform holds. Comparison 6 keeps its number and fails.
    for (const auto& [written, understood, error, holds] :
         {Odd{"IsFeatureUnlocked: {FeatureName: 'store'}", "Invalid",
              "Could not parse feature type from string store", false},
          {"IsNotPlatform: {Platform: 'android'}", "WILDCARD", "could not convert android", true},
          {"ComparePlayerLevel: {Comparison: 6}", "6", "Unknown comparison 6", false}}) {
        player.ExpectError(error);
        const TutorialConditionPointer condition = Make(written);
        EXPECT_EQ(condition->CheckCondition(), holds) << written;
        // Converts the condition back into a definition, which shows the value it works with
        // instead of the one written.
        EXPECT_THAT(dynamic_cast<DefinedCondition&>(*condition).ToConditionDefinition().DebugString(),
                    testing::HasSubstr(understood));
        // Creating, checking and converting the condition must together log the error once.
        EXPECT_EQ(player.CountInLog(error), 1);
    }
    // With a current platform that the conditions do not know, neither the positive nor the
    // negative one holds. This comes last because the change stays in force for the rest of the
    // test.
    Player::Get<ChosenPlatform>().platform = Larkhill::Platform::Wii;
    player.ExpectError("Unknown platform iOS");
    EXPECT_FALSE(Make("IsPlatform: {Platform: 'iOS'}")->CheckCondition() ||
                 Make("IsNotPlatform: {Platform: 'iOS'}")->CheckCondition());
}

TEST_F(Conditions, PlantCardsAreTargetsByAliasAndByIndexWhileTheyAreVisible) {
    // Both conditions are created before the team screen opens and are reused after it closes.
    // They look for their target at each check, so the same objects answer first true and then
    // false.
    const auto byAlias = Make("TutorialTargetExists: {TutorialTargetId: 'PLANT_LIST_LAMPBERRY'}");
    const auto byPlace = Make("TutorialTargetExists: {TutorialTargetId: 'PLANT_LIST_1'}");
    player.Navigate("enter_team");
    player.WaitFor("plantCard");
    // Gives the screen another half second after the first card has appeared.
    player.Wait(0.5);
    EXPECT_TRUE(byAlias->CheckCondition() && byPlace->CheckCondition());
    for (const std::string id : {"TEAM_PLANT_BURRBOW", "TEAM_SLOT_0"})
        EXPECT_TRUE(Make("TutorialTargetExists: {TutorialTargetId: '" + id + "'}")->CheckCondition()) << id;
    player.PressBack();
    player.WaitForScreen("home");
    // Both must be false again: a card counts as a target only while its screen is shown.
    EXPECT_FALSE(byAlias->CheckCondition() || byPlace->CheckCondition());
}

TEST_F(Conditions, CanAlsoBeCreatedInCode) {
    // These make a new condition for each use, because the combined conditions take ownership of
    // their parts.
    const auto yes = [] { return std::make_unique<TutorialConditionAlwaysTrue>(); };
    const auto no = [] { return std::make_unique<TutorialConditionAlwaysFalse>(); };
    // Creating this condition succeeds; the unknown name throws when the condition is checked. It
    // therefore reveals whether a combined condition evaluates its second part.
    const auto throws = [] { return Make("NvsBoolValue: {BoolValueName: 'NoSuchValue'}"); };
    // And stops at the first false, Or at the first true, so the throwing part is not reached in
    // these two lines.
    EXPECT_FALSE(TutorialConditionAnd(no(), throws()).CheckCondition());
    EXPECT_TRUE(TutorialConditionOr(yes(), throws()).CheckCondition());
    EXPECT_TRUE(TutorialConditionAnd(yes(), std::make_unique<TutorialConditionNot>(no())).CheckCondition());
    // Here the first part is false and Or has to ask the second, whose exception passes through to
    // the caller.
    EXPECT_THROW(TutorialConditionOr(no(), throws()).CheckCondition(), std::out_of_range);

    const int64_t gems = Player::Get<CurrencyDataManager>().GetCurrencyBalance("Gems");
    // With a balance of 0, the comparisons below could not tell the real balance from a currency
    // that was not found.
    ASSERT_GT(gems, 0);
    // The limit equals the balance, which is the one case where ">=" and ">" give different
    // answers.
    EXPECT_TRUE(TutorialConditionCurrencyCount("Gems", gems, ">=").CheckCondition());
    EXPECT_FALSE(TutorialConditionCurrencyCount("Gems", gems, ">").CheckCondition());
    // The fixed team's list has two entries, the plant's id and 0, and the count includes both.
    EXPECT_TRUE(TutorialConditionPlantsOnTeamCount(2, "==").CheckCondition());

    EXPECT_TRUE(TutorialConditionHasNotUpgradedPlant().CheckCondition());
    auto& burrbow =
        const_cast<PlantInfo&>(*Player::Get<PlantDataManager>().GetPlantInfoById(LawnHand::kShooter));
    // A copy of the item as it was before any upgrade. The cast to a reference throws if the plant
    // has another kind of item, such as a locked one.
    const auto owned = dynamic_cast<const PlantInventoryItem&>(burrbow.PlantItem());
    // Goes through pointers to the three level fields. Each round starts from the untouched copy
    // and raises a single level, so it proves that this level alone makes the plant count as
    // upgraded.
    for (const auto level : {&PlantInventoryItem::CurrentLevel, &PlantInventoryItem::TacoAbilityLevel,
                             &PlantInventoryItem::PlantFoodLevel}) {
        const auto upgraded = std::make_shared<PlantInventoryItem>(owned);
        ++((*upgraded).*level);
        burrbow.SetPlantItem(upgraded);
        EXPECT_TRUE(TutorialConditionHasUpgradedPlant().CheckCondition());
    }
}

}  // namespace
}  // namespace Tallow
