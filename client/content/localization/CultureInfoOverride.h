/*
 * Describes an asset that adjusts digit grouping in two ways. ApplyTo replaces the separators in a
 * Culture once, while IsUngrouped has to be asked for each number, because Culture itself has no
 * setting that depends on the value.
 */
#pragma once

#include "client/content/localization/Culture.h"
#include "engine/fields/Assets.h"

namespace Tallow {

// Changes how the game writes the numbers of a culture. The asset's address is
// loc.LOCALE.CultureInfoOverride.
struct CultureInfoOverride final : Engine::Asset {
    static constexpr int64_t FOUR_DIGITS_MIN_VALUE = 1000, FOUR_DIGITS_MAX_VALUE = 9999;

    void ApplyTo(Culture& culture) const;
    // With the flag set, 1234 is written without a separator while 12,345 keeps its own. Negative
    // numbers are outside the range, so they stay grouped.
    bool IsUngrouped(int64_t value) const {
        return _fourDigitsNoApplyGroupSeparator && value >= FOUR_DIGITS_MIN_VALUE &&
               value <= FOUR_DIGITS_MAX_VALUE;
    }

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_useCodepoint", &T::_useCodepoint)("_fourDigitsNoApplyGroupSeparator",
                                              &T::_fourDigitsNoApplyGroupSeparator);
        f("_codePointCurrencyGroupSeparator", &T::_codePointCurrencyGroupSeparator);
        f("_codePointNumberGroupSeparator", &T::_codePointNumberGroupSeparator);
        f("_currencyGroupSeparator", &T::_currencyGroupSeparator)("_numberGroupSeparator",
                                                                  &T::_numberGroupSeparator);
    }

    // _useCodepoint selects which pair of strings below counts; ApplyTo ignores the other pair.
    bool _useCodepoint = false, _fourDigitsNoApplyGroupSeparator = false;
    std::string _codePointCurrencyGroupSeparator, _codePointNumberGroupSeparator;  // as hexadecimal numbers
    std::string _currencyGroupSeparator, _numberGroupSeparator;                    // empty: no digit grouping
};

}  // namespace Tallow
