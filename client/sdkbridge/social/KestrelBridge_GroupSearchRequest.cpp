/*
 * Checks the conditions of a group search before they are stored. The AddFilter versions build one
 * text step by step and end in the version that takes a ready text, which is the only one here
 * that stores a filter. A refused condition leaves the request as it was.
 */
#include "client/sdkbridge/social/KestrelBridge_GroupSearchRequest.h"

#include <fmt/format.h>

#include "client/sdkbridge/log/KestrelBridge_Log.h"

namespace Tallow {

namespace {

using GroupFilters = KestrelBridge_GroupSearchRequest::AttributeFilters;

bool RefuseSearchTerm(const char* reason) {
    KestrelBridge_Log::LOGES("Groups", reason);
    return false;
}

// Uses a decimal point in every locale, and writes any 32-bit integer without an exponent.
std::string FilterNumber(double value) { return fmt::format("{:.15G}", value); }

}  // namespace

bool GroupFilters::AddFilter(const std::string& queryParamValue) {
    if (queryParamValue.empty()) return RefuseSearchTerm("Attribute name cannot be empty.");
    QueryParamValues.push_back(queryParamValue);
    return true;
}

// An empty name is passed on as it is, because "=value" would not be empty and would get past the
// check.
bool GroupFilters::AddFilter(const std::string& name, const std::string& value) {
    return AddFilter(name.empty() ? name : name + "=" + value);
}

bool GroupFilters::AddFilter(const std::string& name, double value) {
    return AddFilter(name, FilterNumber(value));
}

bool GroupFilters::AddFilter(const std::string& name, double minValue, double maxValue) {
    return AddFilter(name, true, minValue, true, maxValue);
}

// With the name "level", the bounds 5 and 10 give "level=5:10", a lower bound of 5 alone gives
// "level=5:" and an upper bound of 10 alone gives "level=:10".
bool GroupFilters::AddFilter(const std::string& name, bool hasMinValue, double minValue, bool hasMaxValue,
                             double maxValue) {
    if (name.empty()) return AddFilter(name);
    // The comparison is negated so that a NaN bound is refused too, as are equal bounds.
    if (hasMinValue && hasMaxValue && !(minValue < maxValue))
        return RefuseSearchTerm("Attribute minValue must be less than maxValue.");
    if (!hasMinValue && !hasMaxValue)
        return RefuseSearchTerm("Attribute range filter must contain either minValue or maxValue.");
    return AddFilter(name, (hasMinValue ? FilterNumber(minValue) : "") + ":" +
                               (hasMaxValue ? FilterNumber(maxValue) : ""));
}

bool KestrelBridge_GroupSearchRequest::SetMemberCount(bool hasMinValue, uint32_t minValue, bool hasMaxValue,
                                                      uint32_t maxValue) {
    if (hasMinValue && hasMaxValue && minValue > maxValue)
        return RefuseSearchTerm("SetMemberCount(): minValue must be less than maxValue.");
    if (!hasMinValue && !hasMaxValue)
        return RefuseSearchTerm("SetMemberCount(): Both hasMinValue and hasMaxValue set to false");
    // A bound is stored even if its flag is false, so read the value only together with its flag.
    hasMinMemberCount = hasMinValue;
    minMemberCount = minValue;
    hasMaxMemberCount = hasMaxValue;
    maxMemberCount = maxValue;
    return true;
}

}  // namespace Tallow
