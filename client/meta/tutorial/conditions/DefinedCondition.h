#pragma once

#include "client/meta/tutorial/conditions/ITutorialCondition.h"
#include "tutorial/schemas/shared/TutorialConditionDefinition.proto.h"

namespace Tallow {

class TutorialServices;

// A condition from the game data: its definition, and the function that checks this kind of condition.
class DefinedCondition final : public ITutorialCondition {
  public:
    using Definition = grovenova::TutorialConditionDefinition;
    using Check = bool (*)(const Definition&, const TutorialServices&);

    // Returns null for a definition without a condition. Also returns null, and logs that, if the game
    // doesn't support this kind of condition.
    static TutorialConditionPointer Make(const Definition& definition, TutorialServices& services);

    DefinedCondition(Definition definition, Check check, const TutorialServices& services)
        : _definition(std::move(definition)), _check(check), _services(services) {}

    bool CheckCondition() const override { return _check(_definition, _services); }
    const Definition& ToConditionDefinition() const { return _definition; }  // after normalization

  private:
    const Definition _definition;
    const Check _check;
    const TutorialServices& _services;
};

// Returns the result of comparing `value` with `threshold`, for example value < threshold. For an unknown
// comparison, logs an error and returns false.
bool CompareValues(int64_t value, grovenova::ComparisonType comparison, int64_t threshold);

namespace ComparisonTypeUtils {
// Accepts "==", "!=", "<", "<=", ">" and ">=". Any other string is logged, and counts as "==".
grovenova::ComparisonType FromString(std::string_view comparisonString);
}  // namespace ComparisonTypeUtils

}  // namespace Tallow
