#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string_view>

// The aliases of the server's currencies. Its "Coins" are not the coins on the device.
namespace Tallow::CurrencyKeys {

inline constexpr char GemsAlias[] = "Gems";
inline constexpr char CluesAlias[] = "Clue";
inline constexpr char CoinsAlias[] = "Coins";
inline constexpr char BeakersAlias[] = "Beakers";
inline constexpr char HotSauceAlias[] = "HotSauce";
inline constexpr char HappinessAlias[] = "Happiness";
inline constexpr char HardHatsAlias[] = "HardHats";
inline constexpr char SpinAlias[] = "Spin";
inline constexpr char BrindlesAlias[] = "Brindles";
inline constexpr char LaurelsAlias[] = "Laurels";

// Nobody has a balance of these: a price paid with an ad, what an ad earns, and real money.
inline constexpr char AdCostAlias[] = "AdCost";
inline constexpr char AdEarnedAlias[] = "AdEarned";
inline constexpr char MtxAlias[] = "MTX";

inline constexpr std::array<std::string_view, 10> OrderedKeys = {
    GemsAlias,      CluesAlias,    CoinsAlias, BeakersAlias,  HotSauceAlias,
    HappinessAlias, HardHatsAlias, SpinAlias,  BrindlesAlias, LaurelsAlias};

// Its place where currencies are shown; -1 for all but the ten.
inline int32_t IndexOf(std::string_view alias) {
    const auto found = std::ranges::find(OrderedKeys, alias);
    return found == OrderedKeys.end() ? -1 : static_cast<int32_t>(found - OrderedKeys.begin());
}

}  // namespace Tallow::CurrencyKeys
