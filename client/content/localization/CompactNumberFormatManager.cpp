/*
 * Shortens amounts by dividing them by a divisor from an asset and adding that entry's suffix. The
 * formats are loaded for the current locale and again whenever LocalizationChanged fires.
 * FormatFor picks the entry for both FormatShortNumber overloads: the int64_t one works out its
 * decimals with integers, the float one rounds in floating point. The Culture then writes the
 * number, and the optional CultureInfoOverride decides whether its digits are grouped.
 */
#include "client/content/localization/CompactNumberFormatManager.h"

#include <cmath>

#include "client/content/gameassets/IAssetManager.h"
#include "client/content/localization/CultureInfoOverride.h"
#include "client/content/localization/ILocalizationManager.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

struct CompactNumberFormat {
    int64_t _divisor = 0;
    std::string _suffix;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_divisor", &T::_divisor)("_suffix", &T::_suffix);
    }
};

struct CompactNumberFormatData final : Engine::Asset {
    std::vector<CompactNumberFormat> _formats;  // the lowest divisor first

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_formats", &T::_formats);
    }
};

AUTHORED(CompactNumberFormatData);

namespace {

// The minus sign doesn't count: -120 has three digits.
int32_t CountDigits(int64_t amount) { return std::to_string(amount).size() - (amount < 0); }

bool IsUngrouped(const ILocalizationManager& localization, int64_t amount) {
    const CultureInfoOverride* cultureOverride = localization.GetCultureInfoOverride();
    return cultureOverride && cultureOverride->IsUngrouped(amount);
}

}  // namespace

INJECT_FIELDS(CompactNumberFormatManager, Larkhill::Object, _assetManager, _localizationManager)

void CompactNumberFormatManager::PostConstruct() {
    LoadData(_localizationManager->CurrentLocale());
    Larkhill::Subscribe<&CompactNumberFormatManager::LoadData>(_localizationManager->LocalizationChanged,
                                                               this);
}

void CompactNumberFormatManager::LoadData(const std::string& locale) {
    _assetManager->GetAsset("loc." + locale + ".CompactNumberFormats", [this](ResourceHandle handle) {
        // _data gets its share of the asset before the handle is released. If it ends up null,
        // FormatFor leaves amounts undivided.
        _data = handle.Resource<CompactNumberFormatData>();
        handle.Release();
        FormatsChanged();
    });
}

std::pair<int64_t, std::string> CompactNumberFormatManager::FormatFor(int64_t amount,
                                                                      int32_t displayDigits) const {
    // A divisor of 1 without a suffix leaves the amount as it is. The last fitting entry wins,
    // which is why the asset must list the lowest divisor first. Negative amounts fit no divisor,
    // so they are written in full.
    std::pair<int64_t, std::string> found{1, ""};
    if (_data && displayDigits < CountDigits(amount))
        for (const auto& [divisor, suffix] : _data->_formats)
            if (divisor > 0 && divisor <= amount) found = {divisor, suffix};
    return found;
}

std::string CompactNumberFormatManager::FormatShortNumber(int64_t amount, int32_t displayDigits) const {
    const Culture& culture = _localizationManager->CurrentCultureInfo();
    const auto [divisor, suffix] = FormatFor(amount, displayDigits);
    const int64_t whole = amount / divisor;

    std::string decimals;
    // Ten times a remainder can exceed int64_t if the divisor is very large, hence the 128 bits.
    __int128 rest = amount % divisor;
    // Long division, one decimal per round: 12,345 leaves 345 after the 12, and 3450 / 1000 gives
    // the 3 of "12.3K".
    for (int32_t digits = CountDigits(whole); digits < displayDigits; ++digits, rest %= divisor)
        decimals += char('0' + (rest *= 10) / divisor);
    // Decimals are dropped only if all of them are zeros: 1,000 gives "1K", but 1,200 gives
    // "1.20K".
    const bool isWhole = decimals.find_first_not_of('0') == decimals.npos;
    return *culture.FormatNumber(whole, IsUngrouped(*_localizationManager, amount) ? "D" : "n0") +
           (isWhole ? "" : culture.DecimalSeparator + decimals) + suffix;
}

std::string CompactNumberFormatManager::FormatShortNumber(float amount, int32_t displayDigits,
                                                          CompactNumberRounding rounding,
                                                          int32_t precisionOverride) const {
    // Converting a float beyond the range of int64_t is undefined, so the value is clamped first.
    auto wholeOf = [](float value) { return int64_t(std::fmin(std::fmax(value, -1e18f), 1e18f)); };
    const auto [divisor, suffix] = FormatFor(wholeOf(amount), displayDigits);
    const float reduced = amount / divisor;
    // 12,345 with three digits is reduced to 12.345, whose whole part has two digits, so one
    // decimal is left. The limit of 15 also keeps the format below within three characters, the
    // longest that Culture reads as a letter with a precision.
    const int32_t precision = std::clamp(precisionOverride != InvalidValueForPrecision
                                             ? precisionOverride
                                             : displayDigits - CountDigits(wholeOf(reduced)),
                                         0, 15);
    const float scale = std::pow(10.0f, precision), scaled = reduced * scale;
    const double result =
        double(rounding == CompactNumberRounding::RoundDown ? std::floor(scaled) : std::nearbyint(scaled)) /
        scale;
    const int32_t decimals = result == std::floor(result) ? 0 : precision;
    return *_localizationManager->CurrentCultureInfo().FormatNumber(
               result, (IsUngrouped(*_localizationManager, wholeOf(float(result))) ? "F" : "N") +
                           std::to_string(decimals)) +
           suffix;
}

}  // namespace Tallow
