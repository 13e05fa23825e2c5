#include "client/foundation/util/MathUtils.h"
#include "client/foundation/log/TallowLog.h"

#include <fmt/format.h>

#include <charconv>
#include <stdexcept>
#include <string>

#include "client/foundation/text/StringUtils.h"

namespace Larkhill {

namespace {

constexpr int kFinestScale = 9;

__int128 InFinestUnits(MathUtils::Decimal value) {
    return __int128{value.Units} * MathUtils::GetDecimalScaleModifier(kFinestScale - value.Scale);
}

}  // namespace

std::weak_ordering MathUtils::Decimal::operator<=>(const Decimal& other) const {
    return InFinestUnits(*this) <=> InFinestUnits(other);
}

std::string MathUtils::Decimal::ToString() const {
    if (Scale == 0) return std::to_string(Units);
    const int64_t one = GetDecimalScaleModifier(Scale);
    return fmt::format("{}{}.{:0{}}", Units < 0 ? "-" : "", std::abs(Units / one), std::abs(Units % one),
                       Scale);
}

bool MathUtils::Approximately(Decimal a, Decimal b) {
    const __int128 distance = InFinestUnits(std::max(a, b)) - InFinestUnits(std::min(a, b));
    return distance < InFinestUnits({1, 6});
}

MathUtils::Decimal MathUtils::Clamp(Decimal value, Decimal min, Decimal max) {
    if (min < max) return std::clamp(value, min, max);
    Tallow::TallowLog::Error(Tallow::LogCategory::System,
                             fmt::format("Min {} must be less than Max {}", min.ToString(), max.ToString()));
    return value;
}

int32_t MathUtils::GetDecimalScaleModifier(int scale) {
    if (scale < 0 || scale > kFinestScale)
        throw std::out_of_range("No decimal has the scale " + std::to_string(scale));
    return IntPow(10, static_cast<uint8_t>(scale));
}

int64_t MathUtils::UnscaledValue(Decimal value, int scale) {
    const __int128 unscaled =
        __int128{value.Units} * GetDecimalScaleModifier(scale) / GetDecimalScaleModifier(value.Scale);
    if (unscaled < INT64_MIN || unscaled > INT64_MAX) throw std::overflow_error("The decimal is too large");
    return static_cast<int64_t>(unscaled);
}

MathUtils::Decimal MathUtils::ScaledValue(int64_t unscaledValue, int scale) {
    GetDecimalScaleModifier(scale);  // called only because it throws for an invalid scale
    Decimal value{unscaledValue, scale};
    for (; value.Scale > 0 && value.Units % 10 == 0; --value.Scale)
        value.Units /= 10;
    return value;
}

uint64_t MathUtils::SafeConvertUlong(std::string_view text, uint64_t fallback) {
    text = StringUtils::Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    uint64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : fallback;
}

}  // namespace Larkhill
