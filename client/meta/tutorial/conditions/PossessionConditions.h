#pragma once

#include <string>

#include "client/meta/tutorial/conditions/ITutorialCondition.h"

namespace grovenova {
enum ComparisonType : int;
}

// Conditions on what the player owns, for scripts that are built in code. The game data has no definitions
// for them. A comparison is "==", "!=", "<", "<=", ">" or ">=".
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

// True if the player has upgraded a usable plant: the plant's own level, its plant food or its promotion
// (tacobility).
class TutorialConditionHasUpgradedPlant : public ITutorialCondition {
  public:
    bool CheckCondition() const override;
};

class TutorialConditionHasNotUpgradedPlant final : public TutorialConditionHasUpgradedPlant {
  public:
    bool CheckCondition() const override { return !TutorialConditionHasUpgradedPlant::CheckCondition(); }
};

}  // namespace Tallow
