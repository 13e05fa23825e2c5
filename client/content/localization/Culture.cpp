/*
 * Reads the number, money and date conventions of a locale from ICU, and writes values by them.
 * FormatComposite cuts the placeholders out of a text and gives each to FormatItem, which finds
 * the parameter and passes numbers on to FormatNumber. FormatAny then chooses between the letter
 * formats and FormatPattern, and both mostly rely on Digits to round and split the number. A
 * nullopt from any of these steps travels up and makes the whole composite text nullopt.
 */
#include "client/content/localization/Culture.h"

#include <fmt/format.h>
#include <unicode/decimfmt.h>
#include <unicode/dtptngen.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <memory>

#include "engine/platform/DeviceLocale.h"

namespace Tallow {

namespace {

std::string ToUtf8(const icu::UnicodeString& text) {
    std::string result;
    text.toUTF8String(result);
    // Replaces the narrow no-break space, which few fonts have, by the normal one.
    for (size_t place; (place = result.find("\u202f")) != result.npos;)
        result.replace(place, 3, "\u00a0");
    return result;
}

Culture ReadCulture(const std::string& name) {
    Culture culture{name};
    const icu::Locale locale(name.c_str());
    // Both ICU factories share this status. ICU functions do nothing once it holds an error, so a
    // single check after them is enough.
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::NumberFormat> format(
        icu::NumberFormat::createCurrencyInstance(locale, status));
    const auto* currency = dynamic_cast<const icu::DecimalFormat*>(format.get());
    const icu::UnicodeString date = [&] {
        const std::unique_ptr<icu::DateTimePatternGenerator> dates(
            icu::DateTimePatternGenerator::createInstance(locale, status));
        return dates ? dates->getBestPattern("yMd", status) : icu::UnicodeString();
    }();
    // An unnamed or unreadable culture keeps its name and the invariant defaults.
    if (name.empty() || U_FAILURE(status) || !currency) return culture;

    using Symbols = icu::DecimalFormatSymbols;
    const Symbols& symbols = *currency->getDecimalFormatSymbols();
    culture.DecimalSeparator = ToUtf8(symbols.getSymbol(Symbols::kDecimalSeparatorSymbol));
    culture.NumberGroupSeparator = ToUtf8(symbols.getSymbol(Symbols::kGroupingSeparatorSymbol));
    culture.CurrencyGroupSeparator = ToUtf8(symbols.getSymbol(Symbols::kMonetaryGroupingSeparatorSymbol));
    icu::UnicodeString prefix, suffix;
    culture.CurrencyPrefix = ToUtf8(currency->getPositivePrefix(prefix));
    culture.CurrencySuffix = ToUtf8(currency->getPositiveSuffix(suffix));
    culture.CurrencyDecimals = currency->getMaximumFractionDigits();
    culture.ShortDatePattern = ToUtf8(date);
    return culture;
}

// Splits a number into its sign, its whole part and the decimal digits after the point.
struct Digits {
    // The sign is cut off the text instead of negating the value, which would overflow for the
    // lowest int64_t.
    Digits(int64_t value, int decimals)
        : isNegative(value < 0), whole(std::to_string(value).substr(isNegative)), fraction(decimals, '0') {}

    // Rounds halves away from zero.
    Digits(double value, int decimals) {
        const double scale = std::pow(10.0, decimals);
        // Rounding comes before the sign is read, so -0.001 with two decimals is "0.00" without a
        // minus. Once scaled to 1e15 or more, a value is left as it is, because a double has
        // hardly any digits left to round there.
        const double rounded = std::abs(value) * scale < 1e15 ? std::round(value * scale) / scale : value;
        isNegative = rounded < 0;
        whole = fmt::format("{:.{}f}", std::abs(rounded), decimals);
        if (decimals == 0) return;
        // "12.30" with two decimals splits into "30" and "12"; the extra 1 below removes the
        // point.
        fraction = whole.substr(whole.size() - decimals);
        whole.resize(whole.size() - decimals - 1);
    }

    // Pads with leading zeros, 7 to "007" for a count of three. The min keeps the unsigned
    // difference from wrapping when the number is already longer.
    void PadWhole(size_t count) { whole.insert(0, count - std::min(count, whole.size()), '0'); }

    std::string Text(const Culture& culture, std::string_view groupSeparator = "",
                     std::string_view prefix = "") const {
        std::string text = (isNegative ? "-" : "") + std::string(prefix);
        for (size_t i = 0; i < whole.size(); ++i) {
            // A separator goes where a multiple of three digits is still to come: in 1234567
            // before the 2 and the 5. The test of i keeps it from the front of 123.
            if (i > 0 && (whole.size() - i) % 3 == 0) text += groupSeparator;
            text += whole[i];
        }
        return fraction.empty() ? text : text + culture.DecimalSeparator + fraction;
    }

    // Must stay declared before whole, because members are initialized in this order and the first
    // constructor uses it to cut the sign.
    bool isNegative;
    std::string whole, fraction;
};

// Writes a number by a pattern such as "#,#.##", "00" or "0.0%". A 0 is a digit that is always written. A #
// is a digit that is left out if it is a leading or trailing zero.
template <class Number>
std::optional<std::string> FormatPattern(const Culture& culture, Number value, std::string_view format) {
    // Splits the format into the text before the digits, the picture and the text after it. "0.0%"
    // has the picture "0.0" and the ending "%", so 0.125 is multiplied to 12.5 and becomes
    // "12.5%".
    const size_t first = format.find_first_of("#0."), last = format.find_last_of("#0");
    if (last == format.npos) return std::nullopt;
    if (format.find('%') != format.npos) value *= 100;
    const std::string_view picture = format.substr(first, last + 1 - first);
    const std::string_view whole = picture.substr(0, picture.find('.')),
                           fraction = picture.substr(std::min(whole.size() + 1, picture.size()));

    Digits digits(value, fraction.size());
    // Drops trailing zeros, but not those that the pattern demands with a 0: for "0.0#", 1.5 keeps
    // "5" and 2 keeps "0". If nothing is found, npos + 1 wraps to 0.
    digits.fraction.resize(std::max(digits.fraction.find_last_not_of('0') + 1, fraction.rfind('0') + 1));
    // A lone zero is written only if the pattern has a 0 for it: 0.5 is ".5" with "#.#" and "0.5"
    // with "0.0".
    if (digits.whole == "0") digits.whole.clear();
    digits.PadWhole(std::ranges::count(whole, '0'));
    return digits.Text(culture, whole.find(',') == whole.npos ? "" : culture.NumberGroupSeparator,
                       format.substr(0, first)) +
           std::string(format.substr(last + 1));
}

template <class Number>
std::optional<std::string> FormatAny(const Culture& culture, Number value, std::string_view format) {
    // Infinity and NaN have no digits to split, so they are handled before any format is looked
    // at.
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "∞" : "-∞";
    if (format.empty() || format == "G" || format == "g") {
        std::string text = fmt::format("{}", value);
        if (const size_t point = text.find('.'); point != text.npos)
            text.replace(point, 1, culture.DecimalSeparator);
        return text;
    }
    // Anything but a letter with at most two digits is tried as a pattern. This check also means
    // that the stoi below can't fail.
    if (!isalpha(uint8_t(format[0])) || format.size() > 3 ||
        format.find_first_not_of("0123456789", 1) != format.npos)
        return FormatPattern(culture, value, format);

    auto precisionOr = [&](int usual) {
        return format.size() > 1 ? std::stoi(std::string(format.substr(1))) : usual;
    };
    switch (toupper(format[0])) {
        case 'N':
            return Digits(value, precisionOr(2)).Text(culture, culture.NumberGroupSeparator);
        case 'F':
            return Digits(value, precisionOr(2)).Text(culture);
        case 'P':
            // Multiplying by a double turns integers into doubles too, so a large one can't
            // overflow.
            return Digits(value * 100.0, precisionOr(2)).Text(culture, culture.NumberGroupSeparator) + "%";
        case 'C':
            return Digits(value, precisionOr(culture.CurrencyDecimals))
                       .Text(culture, culture.CurrencyGroupSeparator, culture.CurrencyPrefix) +
                   culture.CurrencySuffix;
    }
    if constexpr (std::is_integral_v<Number>) {
        // "D3" becomes the pattern "000", so 7 is "007". At least one 0 is needed, or the pattern
        // would be empty and be rejected.
        if (toupper(format[0]) == 'D')
            return FormatPattern(culture, value, std::string(std::max(precisionOr(1), 1), '0'));
        // Negative numbers are written in two's complement: -1 gives sixteen Fs.
        if (format[0] == 'X') return fmt::format("{:0{}X}", uint64_t(value), precisionOr(1));
        if (format[0] == 'x') return fmt::format("{:0{}x}", uint64_t(value), precisionOr(1));
    }
    return std::nullopt;
}

// Formats a placeholder, without its braces: "index,alignment:format".
std::optional<std::string> FormatItem(std::string_view item, const LocParameters& parameters,
                                      const Culture& culture) {
    // Limits how much padding a placeholder can ask for.
    constexpr int kWidestAlignment = 1000;
    const size_t colon = std::min(item.find(':'), item.size());
    const std::string_view format = item.substr(std::min(colon + 1, item.size()));
    std::string head(item.substr(0, colon));
    std::erase(head, ' ');
    const char* end = head.data() + head.size();
    // from_chars leaves its target alone if it finds no number, so an empty or wordy index stays
    // at SIZE_MAX and is rejected below.
    size_t index = SIZE_MAX;
    int alignment = 0;
    const char* rest = std::from_chars(head.data(), end, index).ptr;
    // At the end of the head this reads the string's terminating zero, which a string_view would
    // not guarantee.
    if (*rest == ',') rest = std::from_chars(rest + 1, end, alignment).ptr;
    if (rest != end || index >= parameters.size() || alignment < -kWidestAlignment ||
        alignment > kWidestAlignment)
        return std::nullopt;

    const LocParameter& parameter = parameters[index];
    std::optional<std::string> text = "";
    if (const auto* words = std::get_if<std::string>(&parameter)) text = *words;
    // Without the widening, the call would be ambiguous between the int64_t and the double
    // overload.
    if (const auto* small = std::get_if<int32_t>(&parameter))
        text = culture.FormatNumber(int64_t{*small}, format);
    if (const auto* large = std::get_if<int64_t>(&parameter)) text = culture.FormatNumber(*large, format);
    if (const auto* real = std::get_if<double>(&parameter)) text = culture.FormatNumber(*real, format);
    if (!text || alignment == 0) return text;
    return alignment > 0 ? fmt::format("{:>{}}", *text, alignment) : fmt::format("{:<{}}", *text, -alignment);
}

// Reads each culture from ICU once. References into a map stay valid when others are added, so
// OfDevice can hand one out.
const Culture& KnownCulture(const std::string& name) {
    static std::map<std::string, Culture> known;
    auto found = known.find(name);
    return found != known.end() ? found->second : known[name] = ReadCulture(name);
}

}  // namespace

// Returns a copy, which a caller can change, for instance with CultureInfoOverride::ApplyTo,
// without altering the kept culture.
Culture Culture::Of(std::string_view locale) { return KnownCulture(std::string(locale)); }
const Culture& Culture::OfDevice() { return KnownCulture(Engine::DeviceLocale::Get()); }

std::optional<std::string> Culture::FormatNumber(int64_t value, std::string_view format) const {
    return FormatAny(*this, value, format);
}
std::optional<std::string> Culture::FormatNumber(double value, std::string_view format) const {
    return FormatAny(*this, value, format);
}

std::string Culture::FormatShortDate(DateTime date) const {
    const DateTime::Parts parts = date.ToParts();
    std::string text;
    for (size_t i = 0; i < ShortDatePattern.size();) {
        const char letter = ShortDatePattern[i];
        // The pattern is read in runs of one letter, and the length of a run is the least number
        // of digits: 5 is "5" for "d" and "05" for "dd".
        const size_t count =
            std::min(ShortDatePattern.find_first_not_of(letter, i), ShortDatePattern.size()) - i;
        const int value = letter == 'y'   ? parts.Year
                          : letter == 'M' ? parts.Month
                          : letter == 'd' ? parts.Day
                                          : 0;
        // Zero marks a run that is no date field. It is copied as it stands, except for the quotes
        // that ICU puts around literal text.
        text += value ? fmt::format("{:0{}}", value, count) : std::string(letter == '\'' ? 0 : count, letter);
        i += count;
    }
    return text;
}

std::optional<std::string> FormatComposite(std::string_view text, const LocParameters& parameters,
                                           const Culture& culture) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] != '{' && text[i] != '}') {
            result += text[i];
        } else if (i + 1 < text.size() && text[i + 1] == text[i]) {
            result += text[i++];
        } else {
            // A single closing brace finds itself, so end equals i and the text is rejected, as it
            // is for an opening brace that is never closed.
            const size_t end = text.find('}', i);
            const auto item = end == text.npos || end == i
                                  ? std::nullopt
                                  : FormatItem(text.substr(i + 1, end - i - 1), parameters, culture);
            if (!item) return std::nullopt;
            result += *item;
            // The loop's own step then moves past the closing brace.
            i = end;
        }
    }
    return result;
}

}  // namespace Tallow
