#pragma once

#include <string>

// The names that events use for currencies.
namespace Tallow {

namespace SharedGameplayTelemetryStrings {
inline constexpr const char* CurrencyAliases[] = {"Coins", "HardHats"};
inline std::string CurrencyBalanceKey(const std::string& currency) {
    return "current_" + currency + "_balance";
}
inline std::string CurrencyEarnedKey(const std::string& currency) { return currency + "_earned"; }
}  // namespace SharedGameplayTelemetryStrings

namespace GameplayTelemetryStrings {
inline constexpr const char* CurrencyAliases[] = {"Coins", "HardHats", "Happiness"};
}

}  // namespace Tallow
