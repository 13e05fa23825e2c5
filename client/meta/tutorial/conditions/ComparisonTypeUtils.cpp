/*
 * Translates the comparison signs written in tutorial scripts into the enum values that
 * CompareValues understands.
 */
#include "client/meta/tutorial/conditions/ComparisonTypeUtils.h"

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

grovenova::ComparisonType ComparisonTypeUtils::FromString(std::string_view comparisonString) {
    constexpr std::pair<std::string_view, grovenova::ComparisonType> kSigns[] = {
        {"==", grovenova::COMPARISON_TYPE_EQUAL},
        {"!=", grovenova::COMPARISON_TYPE_NOT_EQUAL},
        {"<", grovenova::COMPARISON_TYPE_LESS_THAN},
        {"<=", grovenova::COMPARISON_TYPE_LESS_THAN_OR_EQUAL},
        {">", grovenova::COMPARISON_TYPE_GREATER_THAN},
        {">=", grovenova::COMPARISON_TYPE_GREATER_THAN_OR_EQUAL},
    };
    // The whole string must match, so "<" does not catch "<=" and the order of the table is free.
    // A sign with a space around it is not found.
    for (const auto& [sign, type] : kSigns)
        if (sign == comparisonString) return type;
    TallowLog::Error(LogCategory::Gameplay,
                     "[TutorialCondition] Unknown comparison " + std::string(comparisonString));
    return grovenova::COMPARISON_TYPE_EQUAL;
}

}  // namespace Tallow
