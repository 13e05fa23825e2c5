/*
 * Tests models against an authored condition, such as a number in a range or a text that has
 * changed. ReadFrom fills the condition and checks how many values were given; IsTrue then finds
 * the rule for the type in a table, gathers the operands and runs the rule's test. Conditions that
 * look for a change keep the last value in their own parameters, so checking one alters it, and an
 * extra check can hide a change from the next.
 */
#include "client/ui/binders/AdvancedBinderCondition.h"

#include <stdexcept>

#include "client/foundation/text/StringUtils.h"
#include "client/foundation/text/Unicode.h"
#include "engine/fields/FieldKinds.h"
#include "engine/math/Scalar.h"

namespace Tallow {
namespace {

// What a condition needs besides its type, for example a number for NumberIsGreaterThan.
enum class Takes { Nothing, Number, Range, Text, Enum };

// The arguments of the function that tests a condition: the first model, its number `value`, and the numbers
// `low` and `high` with which to compare it. These two are the condition's parameters or, if the condition
// compares models, the numbers of the second and third model.
struct Operands {
    // Not const, because HasChanged, HasIncreased and HasDecreased store the new value in it.
    AdvancedBinderCondition& condition;
    const PrimitiveModel& model;
    float value, low, high;

    std::string Folded(const std::string& text) const {
        return condition.IgnoreCase ? Vantor::Text::Unicode::ToUpper(text) : text;
    }
    std::string Text() const { return Folded(model.AsString()); }
    std::string Wanted() const { return Folded(condition.StringParam); }
};

// Allows a small tolerance, unlike the comparisons below, so a value can be equal to `low` here
// and still be greater in IsGreater.
bool IsEqual(const Operands& o) { return Engine::Approximately(o.value, o.low); }
bool IsLess(const Operands& o) { return o.value < o.low; }
bool IsAtMost(const Operands& o) { return o.value <= o.low; }
bool IsGreater(const Operands& o) { return o.value > o.low; }
bool IsAtLeast(const Operands& o) { return o.value >= o.low; }
// Excludes both limits, while IsWithin includes them: with 1 and 5, the value 5 fails here and
// passes there.
bool IsBetween(const Operands& o) { return o.low < o.value && o.value < o.high; }
bool IsWithin(const Operands& o) { return o.low <= o.value && o.value <= o.high; }
bool Matches(const Operands& o) { return StringExtensions::EqualsWithInvariantCulture(o.Text(), o.Wanted()); }
// An empty wanted text is found in every text.
bool Contains(const Operands& o) { return o.Text().find(o.Wanted()) != std::string::npos; }
// Compares with the text of the previous check and stores the new one. IgnoreCase has no effect
// here.
bool HasChanged(const Operands& o) {
    const std::string before = std::exchange(o.condition.StringParam, o.model.AsString());
    return !StringExtensions::EqualsWithInvariantCulture(before, o.condition.StringParam);
}
// The exchange returns the old number. After a check with 5, a check with 7 tests 5 < 7 and holds,
// and another with 7 tests 7 < 7 and doesn't.
bool HasIncreased(const Operands& o) { return std::exchange(o.condition.NumberParam1, o.value) < o.value; }
bool HasDecreased(const Operands& o) { return std::exchange(o.condition.NumberParam1, o.value) > o.value; }

struct ConditionRule {
    Takes takes;
    size_t models;
    bool (*test)(const Operands&);
    bool remembers = false;
};

// The rules of all condition types, in the order of ConditionType.
constexpr ConditionRule kConditionRules[] = {
    {Takes::Nothing, 1, [](const Operands& o) { return o.model.AsBool(); }},
    {Takes::Number, 1, IsEqual},
    {Takes::Number, 1, IsLess},
    {Takes::Number, 1, IsAtMost},
    {Takes::Number, 1, IsGreater},
    {Takes::Number, 1, IsAtLeast},
    {Takes::Range, 1, IsBetween},
    {Takes::Range, 1, IsWithin},
    {Takes::Text, 1, Matches},
    {Takes::Text, 1, Contains},
    {Takes::Enum, 1, [](const Operands& o) { return o.model.AsInt() == o.condition.EnumParam; }},
    {Takes::Nothing, 1, HasChanged, true},
    {Takes::Nothing, 1, HasIncreased, true},
    {Takes::Nothing, 1, HasDecreased, true},
    {Takes::Nothing, 2, IsEqual},
    {Takes::Nothing, 2, IsLess},
    {Takes::Nothing, 2, IsAtMost},
    {Takes::Nothing, 2, IsGreater},
    {Takes::Nothing, 2, IsAtLeast},
    {Takes::Nothing, 3, IsBetween},
    {Takes::Nothing, 3, IsWithin},
};
// Checks only the length of the table; a rule in the wrong place would still compile.
static_assert(std::size(kConditionRules) == size_t(ConditionType::NumberIsInRangeInclusiveOfOther) + 1);

}  // namespace

// Reads a type alone, or a list of the type and its values. The condition is reset first, so a
// remembered value is lost too.
void AdvancedBinderCondition::ReadFrom(const Engine::AuthoredValue& authored) {
    *this = {};
    Engine::ReadField(Type, authored.IsList() && authored.Count() > 0 ? authored[0] : authored);
    const Takes takes = kConditionRules[size_t(Type)].takes;
    // The first entry is the type. A range type with 1 and 5 makes a list of 3 entries, so 2
    // values are given, as a range needs.
    const size_t given = authored.IsList() ? authored.Count() - 1 : 0;
    const size_t wanted = takes == Takes::Nothing ? 0 : takes == Takes::Range ? 2 : 1;
    // A text condition may have a second value, which sets IgnoreCase.
    if (given != wanted && !(takes == Takes::Text && given == 2))
        authored.Fail("this condition takes " + std::to_string(wanted) + " values");

    if (takes == Takes::Number || takes == Takes::Range) authored[1].Read(NumberParam1);
    if (takes == Takes::Range) authored[2].Read(NumberParam2);
    if (takes == Takes::Text) authored[1].Read(StringParam);
    if (takes == Takes::Text && given == 2) authored[2].Read(IgnoreCase);
    if (takes == Takes::Enum) Engine::ReadField(EnumParam, authored[1]);
}

// A condition that compares two or three models throws here, because only one is passed on.
bool AdvancedBinderCondition::IsTrue(const PrimitiveModel& model) {
    const PrimitiveModel* models[] = {&model};
    return IsTrue(models);
}

bool AdvancedBinderCondition::IsTrue(std::span<const PrimitiveModel* const> models) {
    if (size_t(Type) >= std::size(kConditionRules)) throw std::out_of_range("CheckCondition");
    const ConditionRule& rule = kConditionRules[size_t(Type)];
    // Models beyond those the rule needs are ignored, even null ones.
    if (models.size() < rule.models || std::ranges::count(models.first(rule.models), nullptr) > 0)
        throw std::out_of_range("CheckCondition");

    // With three models of 5, 1 and 10, `low` is 1 and `high` is 10, so IsBetween holds.
    const bool holds = rule.test({*this, *models[0], models[0]->AsFloat(),
                                  rule.models > 1 ? models[1]->AsFloat() : NumberParam1,
                                  rule.models > 2 ? models[2]->AsFloat() : NumberParam2});
    // The first check of a condition that remembers only stores the value and returns false, as
    // there is nothing to compare with. The exchange stands before `holds` so that the flag is set
    // even if the test fails.
    return (!rule.remembers || std::exchange(_hasInitializedValue, true)) && holds;
}

}  // namespace Tallow
