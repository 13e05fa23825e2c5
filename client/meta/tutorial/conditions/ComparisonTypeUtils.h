#pragma once

#include <string_view>

#include "tutorial/schemas/shared/TutorialConditionDefinition.proto.h"

namespace Tallow::ComparisonTypeUtils {

// Accepts "==", "!=", "<", "<=", ">" and ">=". Any other string is logged, and counts as "==".
grovenova::ComparisonType FromString(std::string_view comparisonString);

}  // namespace Tallow::ComparisonTypeUtils
