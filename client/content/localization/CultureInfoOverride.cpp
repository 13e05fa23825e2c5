/*
 * Puts the separators of the asset into a culture, either as plain text or decoded from
 * hexadecimal code points.
 */
#include "client/content/localization/CultureInfoOverride.h"

#include "client/foundation/text/Unicode.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(CultureInfoOverride);

void CultureInfoOverride::ApplyTo(Culture& culture) const {
    auto separatorOf = [this](const std::string& codePoint, const std::string& text) {
        if (!_useCodepoint) return text;
        std::string separator;
        // strtoul gives 0 for an empty or unreadable number, which leaves the separator empty and
        // so turns grouping off. "00A0" gives the no-break space.
        if (const char32_t letter = std::strtoul(codePoint.c_str(), nullptr, 16))
            Vantor::Text::Unicode::Append(separator, letter);
        return separator;
    };
    culture.CurrencyGroupSeparator = separatorOf(_codePointCurrencyGroupSeparator, _currencyGroupSeparator);
    culture.NumberGroupSeparator = separatorOf(_codePointNumberGroupSeparator, _numberGroupSeparator);
}

}  // namespace Tallow
