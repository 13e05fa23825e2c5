#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string_view>

// The aliases of the server's currencies. Don't confuse "Coins" with the coins of the
// IPlayerInventoryDataManager, which are stored on the device.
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

// These aliases stand for a price that is paid by watching an ad, for what an ad earns, and for real money.
// The player has no balance of them.
inline constexpr char AdCostAlias[] = "AdCost";
inline constexpr char AdEarnedAlias[] = "AdEarned";
inline constexpr char MtxAlias[] = "MTX";

inline constexpr std::array<std::string_view, 10> OrderedKeys = {
    GemsAlias,      CluesAlias,    CoinsAlias, BeakersAlias,  HotSauceAlias,
    HappinessAlias, HardHatsAlias, SpinAlias,  BrindlesAlias, LaurelsAlias};

// Returns the currency's index in OrderedKeys, or -1 if it is not there.
inline int32_t IndexOf(std::string_view alias) {
    const auto found = std::ranges::find(OrderedKeys, alias);
    return found == OrderedKeys.end() ? -1 : static_cast<int32_t>(found - OrderedKeys.begin());
}

}  // namespace Tallow::CurrencyKeys
