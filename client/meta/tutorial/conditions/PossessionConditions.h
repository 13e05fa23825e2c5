#pragma once

#include <string>

#include "client/meta/tutorial/conditions/ITutorialCondition.h"

namespace grovenova {
enum ComparisonType : int;
}

// What the player owns, for scripts that are put together in code: no definition stands for these. A
// comparison is "==", "!=", "<", "<=", ">" or ">=".
namespace Tallow {

class TutorialConditionCurrencyCount final : public ITutorialCondition {
  public:
    TutorialConditionCurrencyCount(std::string currencyAlias, int64_t count, std::string_view comparison);
    bool CheckCondition() const override;

  private:
    const std::string _currencyAlias;
    const int64_t _count;
    const grovenova::ComparisonType _comparison;
};

class TutorialConditionPlantsOnTeamCount final : public ITutorialCondition {
  public:
    TutorialConditionPlantsOnTeamCount(int32_t plantsCount, std::string_view comparison);
    bool CheckCondition() const override;

  private:
    const int32_t _count;
    const grovenova::ComparisonType _comparison;
};

// One of the three levels of a usable plant is higher than it began.
class TutorialConditionHasUpgradedPlant : public ITutorialCondition {
  public:
    bool CheckCondition() const override;
};

class TutorialConditionHasNotUpgradedPlant final : public TutorialConditionHasUpgradedPlant {
  public:
    bool CheckCondition() const override { return !TutorialConditionHasUpgradedPlant::CheckCondition(); }
};

}  // namespace Tallow
