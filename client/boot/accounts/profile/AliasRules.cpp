#include "client/boot/accounts/profile/AliasRules.h"

#include "client/foundation/text/PlayersText.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/widgets/InputFields.h"

namespace Tallow {

std::string_view AliasRules::FindFlaw(std::string_view alias, const INamedValueService& namedValues) {
    const std::string name = PlayersText::OwnName(alias);
    if (name.empty()) return "ALIAS_VALIDATION_FAILED_WHITESPACE";
    const int length = TextLengths(name).Chars;
    if (length < namedValues.IntValue(NamedInts::PlayerAliasMinimumLength))
        return ConvertErrorStatusToLocId(SetNameErrorStatus::TooShort);
    if (length > namedValues.IntValue(NamedInts::PlayerAliasMaximumLength))
        return ConvertErrorStatusToLocId(SetNameErrorStatus::TooLong);
    return {};
}

std::string_view AliasRules::ConvertErrorStatusToLocId(SetNameErrorStatus status) {
    switch (status) {
        case SetNameErrorStatus::TooShort:
            return "ALIAS_VALIDATION_FAILED_TOO_SHORT";
        case SetNameErrorStatus::TooLong:
            return "ALIAS_VALIDATION_FAILED_TOO_LONG";
        case SetNameErrorStatus::NotAllowed:
            return "ALIAS_VALIDATION_FAILED_NOT_ALLOWED";
        default:
            return "GENERIC_ERROR";
    }
}

LocParameters AliasRules::Limits(const INamedValueService& namedValues) {
    return {namedValues.IntValue(NamedInts::PlayerAliasMinimumLength),
            namedValues.IntValue(NamedInts::PlayerAliasMaximumLength)};
}

}  // namespace Tallow
