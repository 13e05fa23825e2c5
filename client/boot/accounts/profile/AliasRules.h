#pragma once

#include <string_view>

#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/content/localization/Culture.h"

namespace Tallow {

class INamedValueService;

// The reasons why an alias is refused, as localization keys.
namespace AliasRules {

inline constexpr std::string_view PlayerAliasSameAsBeforeLocStringId =
    "ALIAS_VALIDATION_FAILED_SAME_AS_BEFORE";

// Returns the reason why the alias is refused, or an empty text if it is valid.
std::string_view FindFlaw(std::string_view alias, const INamedValueService& namedValues);
std::string_view ConvertErrorStatusToLocId(SetNameErrorStatus status);
LocParameters Limits(const INamedValueService& namedValues);  // {0} is the minimum length, {1} the maximum

}  // namespace AliasRules

}  // namespace Tallow
