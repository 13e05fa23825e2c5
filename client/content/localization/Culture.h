#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// How a language or a country writes numbers, money and dates. The default values are those of the invariant
// culture.
struct Culture {
    std::string Name;  // such as "es-ES"
    std::string DecimalSeparator = ".";
    std::string NumberGroupSeparator = ",";  // digits are always grouped by three
    std::string CurrencyGroupSeparator = ",";
    std::string CurrencyPrefix = "¤", CurrencySuffix;
    int CurrencyDecimals = 2;
    std::string ShortDatePattern = "MM/dd/yyyy";

    static Culture Of(std::string_view locale);
    static const Culture& OfDevice();

    // A format is a letter with a precision ("n0", "F2", "D3", "c", "P0", "X"), a pattern ("#,#.##", "00"),
    // or empty for the shortest form. For any other format, these functions return nullopt.
    std::optional<std::string> FormatNumber(int64_t value, std::string_view format) const;
    std::optional<std::string> FormatNumber(double value, std::string_view format) const;
    std::string FormatShortDate(DateTime date) const;
};

// A value that is filled into a text in place of a placeholder such as {0}.
using LocParameter = std::variant<std::monostate, std::string, int32_t, int64_t, double>;
using LocParameters = std::vector<LocParameter>;

// Fills the placeholders of a text, such as "{0}", "{1,-8}" and "{2:n0}"; "{{" and "}}" are braces. Nullopt
// if a placeholder is malformed or has no parameter.
std::optional<std::string> FormatComposite(std::string_view text, const LocParameters& parameters,
                                           const Culture& culture);

}  // namespace Tallow
