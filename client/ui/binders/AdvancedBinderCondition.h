#pragma once

#include <span>
#include <string>

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

enum class ConditionType : int32_t {
    BooleanCheck,
    NumberIsEqual,
    NumberIsLessThan,
    NumberIsLessThanOrEqual,
    NumberIsGreaterThan,
    NumberIsGreaterThanOrEqual,
    NumberIsInRangeExclusive,
    NumberIsInRangeInclusive,
    StringMatches,
    StringContains,
    EnumIsEqual,
    // The next three compare the value with the value of the previous call. At the first call they are false.
    ValueChanged,
    ValueIncreased,
    ValueDecreased,
    // All conditions from here on compare the model of the first key with the models of the next keys.
    NumberIsEqualToOther,
    NumberIsLessThanOther,
    NumberIsLessThanOrEqualToOther,
    NumberIsGreaterThanOther,
    NumberIsGreaterThanOrEqualToOther,
    NumberIsInRangeExclusiveOfOther,
    NumberIsInRangeInclusiveOfOther,
};

// A test on the models of a binder. In JSON it is "BooleanCheck", ["NumberIsInRangeInclusive", 1, 3] or
// ["StringMatches", "gold"]. Letter case is ignored, unless `false` follows the text: ["StringMatches",
// "gold", false].
class AdvancedBinderCondition {
  public:
    ConditionType Type = ConditionType::BooleanCheck;
    float NumberParam1 = 0, NumberParam2 = 0;
    std::string StringParam;
    bool IgnoreCase = true;
    int32_t EnumParam = 0;

    void ReadFrom(const Engine::AuthoredValue& authored);

    // Return whether the condition holds for the models. They throw std::out_of_range if there are fewer
    // models than the condition's type needs.
    bool IsTrue(const PrimitiveModel& model);
    bool IsTrue(const SmartBinder<PrimitiveModel>& binder) { return IsTrue(binder.DataContexts()); }
    bool IsTrue(std::span<const PrimitiveModel* const> models);

  private:
    bool _hasInitializedValue = false;
};

// A condition that can be inverted. The entries of conditional binders derive from it.
struct InvertibleCondition {
    AdvancedBinderCondition Condition;
    bool Inverse = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Condition", &T::Condition)("Inverse", &T::Inverse);
    }

    template <class Subject>
    bool Holds(const Subject& subject) {
        return Condition.IsTrue(subject) != Inverse;
    }
};

}  // namespace Tallow
