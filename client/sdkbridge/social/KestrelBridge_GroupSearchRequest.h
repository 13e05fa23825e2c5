#pragma once

#include "client/sdkbridge/core/KestrelValue.h"

namespace Tallow {

// The conditions of a search for groups. A function that refuses its arguments writes the reason to the SDK's
// log and returns false.
struct KestrelBridge_GroupSearchRequest {
    enum class SearchMode : int32_t { SHOW_ALL, FREE_TO_JOIN_ONLY, INTERACTABLE };
    enum class SearchCondition : int32_t { AND, OR };

    // Each filter is "name=value" or "name=least:most".
    struct AttributeFilters {
        bool AddFilter(const std::string& queryParamValue);
        bool AddFilter(const std::string& name, const std::string& value);
        bool AddFilter(const std::string& name, double value);
        bool AddFilter(const std::string& name, double minValue, double maxValue);
        bool AddFilter(const std::string& name, bool hasMinValue, double minValue, bool hasMaxValue,
                       double maxValue);

        std::vector<std::string> QueryParamValues;
    };

    bool SetMemberCount(bool hasMinValue, uint32_t minValue, bool hasMaxValue, uint32_t maxValue);

    SearchMode mode = SearchMode::SHOW_ALL;
    SearchCondition searchCondition = SearchCondition::AND;
    OptionalText typeId;
    OptionalText partialName;
    bool excludeFull = false;
    bool includeReasons = false;
    OptionalText sortByAttributeName;
    bool sortAscending = false;
    AttributeFilters attributeFilters;
    bool hasMinMemberCount = false;
    uint32_t minMemberCount = 0;
    bool hasMaxMemberCount = false;
    uint32_t maxMemberCount = 0;
};

}  // namespace Tallow
