#pragma once

#include <string_view>

#include "client/boot/accounts/keystone/DisplayNames.h"
#include "client/content/localisation/Culture.h"

namespace Tallow {

class INamedValueService;

// Why an alias is refused, as ids of texts.
namespace AliasRules {

inline constexpr std::string_view PlayerAliasSameAsBeforeLocStringId =
    "ALIAS_VALIDATION_FAILED_SAME_AS_BEFORE";

std::string_view FindFlaw(std::string_view alias, const INamedValueService& namedValues);  // empty for none
std::string_view ConvertErrorStatusToLocId(SetNameErrorStatus status);
LocParameters Limits(const INamedValueService& namedValues);  // {0} to {1} characters, for these texts

}  // namespace AliasRules

}  // namespace Tallow
