#pragma once

#include <string_view>

#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/content/localization/Culture.h"

namespace Tallow {

class INamedValueService;

// The reasons why an alias is refused, as ids of texts.
namespace AliasRules {

inline constexpr std::string_view PlayerAliasSameAsBeforeLocStringId =
    "ALIAS_VALIDATION_FAILED_SAME_AS_BEFORE";

std::string_view FindFlaw(std::string_view alias, const INamedValueService& namedValues);  // empty: no flaw
std::string_view ConvertErrorStatusToLocId(SetNameErrorStatus status);
LocParameters Limits(const INamedValueService& namedValues);  // {0}: the fewest characters, {1}: the most

}  // namespace AliasRules

}  // namespace Tallow
