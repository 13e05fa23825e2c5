#include <fmt/format.h>

#include "client/meta/units/requirements/PlantRequirementSuggestionsManager.h"
#include "client/meta/units/requirements/RequirementManager.h"
#include "client/meta/units/requirements/RequirementModels.h"
#include "client/meta/units/Units_testing.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/Requirements/Operators.proto.h"
#include "shared/meta/Requirements/PlantRequirement.proto.h"
#include "shared/meta/Requirements/PlantRequirementSuggestions.proto.h"
#include "shared/meta/Requirements/PlantTeamRequirement.proto.h"
#include "shared/meta/Requirements/Requirement.proto.h"

namespace Tallow {

namespace {

using testing::ElementsAre;
using Entry = LocalizedRequirementFulfilled;

constexpr const char* kThreeOrMore =
    "TeamSizeIs { Comparison { Operator: COMPARISON_OPERATOR_GREATER_OR_EQUAL Value: 3 } }";

// Provides four plants. Plant n has level n, and plant 4 is rare.
struct Requirements : UnitsTest {
    Requirements() {
        BeginWithPlants(4);
        Own({{1, 1}, {2, 2}, {3, 3}, {4, 4, 0, "Rare"}});
    }

    static std::string With(const std::string& plant) {
        return "HasPlantSatisfying { Requirement { " + plant + " } }";
    }
    static std::string Is(int32_t id) { return fmt::format("IdIs {{ UnitId: {} LocIndex: -1 }}", id); }

    // The requirements get the ids 1, 2, 3 and so on.
    static RequirementsSet SetOf(const std::vector<std::string>& teamRequirements,
                                 const char* booleanOperator = "ALL_OF") {
        std::string text = fmt::format("Operator: BOOLEAN_OPERATOR_{} ", booleanOperator);
        for (size_t i = 0; i < teamRequirements.size(); ++i)
            text += fmt::format(
                R"(Requirements {{ Id: {} LocId: "NEEDS" Requirement {{ PlantTeam {{ {} }} }} }})", i + 1,
                teamRequirements[i]);
        return Parse<RequirementsSet>(text);
    }

    // Returns a sign for each plant: "+" if it fulfils the set, "-" if it disqualifies the team, "."
    // otherwise.
    std::string Signs(const RequirementsSet& set, const PlantInfos& team) {
        auto statuses = manager.GetPlantRequirementFulfillmentStatuses(set, team, Team({1, 2, 3, 4}));
        std::string signs;
        for (const PlantInfo* plant : Team({1, 2, 3, 4}))
            signs += ".+-"[static_cast<int>(statuses.PlantStatuses.at(plant))];
        return signs;
    }

    RequirementManager& manager = Get<RequirementManager>();
};

TEST_F(Requirements, OfEachTypeAreCheckedAgainstATeam) {
    const std::string twoFromLevel =
        "HasManyPlantsSatisfying { HowMany { Value: 2 } Requirement { LevelIs { Comparison { Operator: "
        "COMPARISON_OPERATOR_GREATER_OR_EQUAL Value: ";
    const std::pair<std::string, bool> cases[] = {
        {kThreeOrMore, true},
        {"TeamSizeIs { Comparison { Operator: COMPARISON_OPERATOR_LESS_THAN_OR_EQUAL Value: 2 } }", false},
        {With(Is(4)), false},
        {With("RarityLevelIs { Rarity: RARITY_COMMON }"), true},
        {With("RarityLevelIs { Rarity: RARITY_RARE }"), false},
        {With("PlantFoodLevelIs { Comparison { Value: 2 } }"), false},
        {With("TacobilityLevelIs { Comparison { Value: 1 } }"), true},
        {With("Operation { Operands { " + Is(1) + " } Operands { LevelIs { Comparison { Value: 2 } } } }"),
         false},
        {twoFromLevel + "2 } } } }", true},
        {twoFromLevel + "1 } } } }", false},
        {"Operation { Operator: BOOLEAN_OPERATOR_ANY_OF }", false},
        {"Operation { Operator: BOOLEAN_OPERATOR_NONE_OF Operands { " + With(Is(4)) + " } }", true},
    };
    for (const auto& [requirement, holds] : cases)
        EXPECT_EQ(manager.AreRequirementsFulfilled(SetOf({requirement}), Team({1, 2, 3}))
                      .AreAllRequirementsFulfilled,
                  holds)
            << requirement;
}

TEST_F(Requirements, ThatAreUnknownOrIncompleteAreLoggedAndCountAsFulfilled) {
    for (const RequirementsSet& set :
         {SetOf({"TeamSizeIs {}"}), SetOf({"HasPlantSatisfying {}"}),
          Parse<RequirementsSet>("Requirements { Requirement { NotCompletable {} } }")}) {
        EXPECT_TRUE(manager.AreRequirementsFulfilled(set, {}).AreAllRequirementsFulfilled);
        EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    }
}

// Each set is destroyed after its check, so this also tests that the evaluators don't refer to the set.
TEST_F(Requirements, MarkThePlantsThatHelpOrDisqualifyATeam) {
    EXPECT_EQ(Signs(SetOf({kThreeOrMore}), Team({1, 2})), "..++");
    EXPECT_EQ(Signs(SetOf({kThreeOrMore}), Team({1, 2, 3})), "+++.");
    EXPECT_EQ(Signs(SetOf({With(Is(2)), With(Is(3))}, "ANY_OF"), Team({2})), ".++.");
    EXPECT_EQ(Signs(SetOf({With("RarityLevelIs { Rarity: RARITY_COMMON }")}, "NONE_OF"), Team({1, 2})),
              "---.");
}

TEST_F(Requirements, OfANoneOfSetAreFulfilledIfTheyDoNotHold) {
    AddTexts({{"NEEDS", "Not {0}"}});
    const RequirementsSet set = SetOf({With("IdIs { UnitId: 1 }"), kThreeOrMore}, "NONE_OF");
    const RequirementsFulfilledStatuses statuses = manager.AreRequirementsFulfilled(set, Team({1}));
    EXPECT_FALSE(statuses.AreAllRequirementsFulfilled);
    EXPECT_THAT(statuses.AreIndividualRequirementsFulfilled, ElementsAre(Entry{1, false}, Entry{2, true}));
    EXPECT_EQ(manager.GetLocalizedRequirementMessage(set, 1).Message, "Not Plant 1");

    const auto model = NewModel<RequirementsSetModel>("", manager.GetLocalizedRequirementMessages(set));
    model->SetRequirementsFulfilled(statuses);
    EXPECT_EQ(model->TryGetModel<StringModel>(UIDataKeyRoot("Requirements[1].RequirementMessage"))->Value(),
              "Not 3");
    EXPECT_TRUE(
        model->TryGetModel<BoolModel>(UIDataKeyRoot("Requirements[1].RequirementFulfilled"))->AsBool());
}

TEST_F(Requirements, SuggestionsKeepTheLargestPriorityThatMatches) {
    const auto suggestions = Parse<PlantRequirementSuggestions>(fmt::format(
        R"(RequiredPlants {{ Operation {{ Operands {{ {0} }} Operands {{ LevelIs {{ Comparison {{ Operator: COMPARISON_OPERATOR_LESS_THAN_OR_EQUAL Value: 2 }} }} }} }} }}
           PrioritizedSuggestions {{ Priority: 7 SuggestedPlants {{ {1} }} }}
           PrioritizedSuggestions {{ Priority: 2 SuggestedPlants {{ {1} }} }})",
        Is(1), Is(3)));
    const auto statuses = Get<PlantRequirementSuggestionsManager>().EvaluatePlantRequirementSuggestions(
        &suggestions, {}, Team({1, 2, 3, 4}));
    using enum RequirementSuggestionStatus;
    for (const auto& [id, status, priority] : {std::tuple{1, Required, INT32_MAX},
                                               {2, Suggested, INT32_MAX},
                                               {3, Suggested, 7},
                                               {4, None, INT32_MAX}}) {
        EXPECT_EQ(statuses.StatusOf(Plant(id)).SuggestionStatus, status) << id;
        EXPECT_EQ(statuses.StatusOf(Plant(id)).SuggestionPriority, priority) << id;
    }
}

}  // namespace

}  // namespace Tallow
