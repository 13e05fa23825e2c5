#include <nlohmann/json.hpp>

#include "client/ui/binders/AdvancedBinderCondition.h"
#include "client/ui/kit/Kit_testing.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {
namespace {

AdvancedBinderCondition ConditionOf(const char* text) {
    const auto json = nlohmann::json::parse(text);
    AdvancedBinderCondition condition;
    condition.ReadFrom(Engine::AuthoredValue(json, "test"));
    return condition;
}

using Conditions = KitTest;

TEST_F(Conditions, AreEvaluatedForEachNewValue) {
    const struct {
        const char* condition;
        std::vector<float> values;
        const char* answers;
    } cases[] = {
        {R"("BooleanCheck")", {0, 2}, "01"},
        {R"(["NumberIsEqual", 0.3])", {0.3000001f, 0.31f}, "10"},
        {R"(["NumberIsLessThan", 2])", {1, 2}, "10"},
        {R"(["NumberIsLessThanOrEqual", 0.3])", {0.3f, 0.3000001f}, "10"},
        {R"(["NumberIsGreaterThan", 2])", {2, 3}, "01"},
        {R"(["NumberIsGreaterThanOrEqual", 2])", {1, 2}, "01"},
        {R"(["NumberIsInRangeExclusive", 1, 3])", {1, 2, 3}, "010"},
        {R"(["NumberIsInRangeInclusive", 1, 3])", {0, 1, 3, 4}, "0110"},
        {R"(["EnumIsEqual", 2])", {2, 3}, "10"},
        {R"("ValueChanged")", {5, 5, 6, 6}, "0010"},
        {R"("ValueIncreased")", {5, 7, 7, 6}, "0100"},
        {R"("ValueDecreased")", {-5, 7, 6, 6}, "0010"},
    };
    for (const auto& [text, values, expected] : cases) {
        AdvancedBinderCondition condition = ConditionOf(text);
        std::string answers;
        for (float value : values)
            answers += condition.IsTrue(*FloatModel::Create("", value)) ? '1' : '0';
        EXPECT_EQ(answers, expected) << text;
    }
}

TEST_F(Conditions, CompareTextsAndOtherKeys) {
    const auto gold = StringModel::Create("", "Gold");
    EXPECT_TRUE(ConditionOf(R"(["StringMatches", "GOLD"])").IsTrue(*gold));
    EXPECT_FALSE(ConditionOf(R"(["StringMatches", "GOLD", false])").IsTrue(*gold));
    EXPECT_FALSE(ConditionOf(R"(["StringMatches", "ol"])").IsTrue(*gold));
    EXPECT_TRUE(ConditionOf(R"(["StringContains", "OL"])").IsTrue(*gold));

    const auto two = IntModel::Create("", 2), three = IntModel::Create("", 3);
    const PrimitiveModel* equal[] = {two, two, three};
    const PrimitiveModel* less[] = {two, three, three};
    std::string answers;
    for (const char* name :
         {"EqualToOther", "LessThanOther", "LessThanOrEqualToOther", "GreaterThanOther",
          "GreaterThanOrEqualToOther", "InRangeExclusiveOfOther", "InRangeInclusiveOfOther"}) {
        auto condition = ConditionOf(("\"NumberIs" + std::string(name) + '"').c_str());
        answers += std::to_string(condition.IsTrue(equal)) + std::to_string(condition.IsTrue(less)) + ' ';
    }
    EXPECT_EQ(answers, "10 01 11 00 10 00 10 ");
    EXPECT_THROW(ConditionOf(R"("NumberIsLessThanOther")").IsTrue(*two), std::out_of_range);
    EXPECT_THROW(ConditionOf(R"("NumberIsLessThan")"), Engine::ContentError);
}

TEST_F(Conditions, BindersShowChooseAndCombineByConditions) {
    IntModel& level = Add<IntModel>("Level", 0);
    BoolModel& isOpen = Add<BoolModel>("IsOpen", true);
    Show(R"({"components": [
        {"type": "AdvancedVisibilityBinder", "DataKey": "Level", "_elseTargets": ["@none"], "_targets": [
          {"Targets": ["@some"], "Condition": "BooleanCheck"}, {"Targets": ["@many"], "Condition": ["NumberIsLessThan", 5], "Inverse": true}]},
        {"type": "CanvasGroup"},
        {"type": "CanvasAlphaChoiceBinder", "DataKey": "Level", "_targets": ["@"], "_defaultAlpha": 1, "_options": [
          {"Condition": ["NumberIsGreaterThan", 4], "Alpha": 0.5}, {"Condition": "BooleanCheck", "Alpha": 0.25}]},
        {"type": "AdvancedConjunctionBinder", "DataKeyList": ["IsOpen", "Level"],
         "_conditions": [{"Condition": "BooleanCheck"}, {"Condition": "ValueIncreased"}],
         "onBooleanValueChanged": [{"target": "@rose", "call": "SetActive"}]},
        {"type": "AdvancedBooleanValueBinder", "DataKey": "IsOpen", "_condition": "BooleanCheck"},
        {"type": "AdvancedBooleanValueBinder", "DataKey": "Level", "_condition": "BooleanCheck"},
        {"type": "AndBooleanValue", "_booleanValues": ["@:AdvancedBooleanValueBinder", "@:AdvancedBooleanValueBinder:2"]},
        {"type": "BooleanValueEventDispatcher", "_expression": "@:AndBooleanValue",
         "onNegatedBooleanValueChanged": [{"target": "@shut", "call": "SetActive"}]}],
      "children": [{"id": "none"}, {"id": "some"}, {"id": "many"}, {"id": "rose"}, {"id": "shut"}]})");
    auto state = [&] {
        Settle(2);
        std::string names;
        for (const Engine::SceneObject* child : shown->Children())
            if (child->IsActive()) names += child->Name() + ' ';
        return names + std::to_string(int(The<Engine::CanvasGroup>().Alpha * 100));
    };
    EXPECT_EQ(state(), "none shut 100");
    level.SetValue(7);
    EXPECT_EQ(state(), "some many rose 50");
    level.SetValue(2);
    EXPECT_EQ(state(), "some 25");
    isOpen.SetValue(false);
    level.SetValue(3);
    EXPECT_EQ(state(), "some shut 25");
    isOpen.SetValue(true);
    EXPECT_EQ(state(), "some 25") << "the rise was used up while it was shut";
}

TEST_F(Conditions, PlainVisibilityBindersFollowTheirNumber) {
    IntModel& state = Add<IntModel>("State", 0);
    Show(R"({"components": [
        {"type": "VisibilityBinder", "DataKey": "State", "Target": "@zero", "Inverse": true},
        {"type": "EnumVisibilityBinder", "DataKey": "State", "_target": "@two", "_enumValue": 2},
        {"type": "CanvasVisibilityBinder", "DataKey": "State", "_target": "@group"}],
        "children": [{"id": "zero"}, {"id": "two"}, {"id": "group", "components": [{"type": "CanvasGroup"}]}]})");
    for (int value : {0, 2, 3, 0}) {
        state.SetValue(value);
        Settle();
        EXPECT_EQ(IsShown("zero"), value == 0) << value;
        EXPECT_EQ(IsShown("two"), value == 2) << value;
        EXPECT_EQ(The<Engine::CanvasGroup>().Alpha, value != 0) << value;
        EXPECT_EQ(The<Engine::CanvasGroup>().BlocksTouches, value != 0) << value;
    }
}

}  // namespace
}  // namespace Tallow
